#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/resource/BundleDataManager.h"
#include "engine/resource/AssetPack.h"

// Keeps the loaded bundles and counts who uses them. Each load adds one reference
// to the bundle of the asset and one to every bundle met on the way down its
// dependencies, one met twice counting twice; each unload takes back just as many.
// What was taken out of a bundle lives on with whoever holds it.
namespace Bundle::Runtime {

class BundleLoader {
public:
    explicit BundleLoader(const Data::BundleDataManager& data) : data_(data) {}

    // The bundle of an asset, with a new reference; none after a log line.
    std::shared_ptr<Engine::AssetPack> Load(std::string_view path);
    void Unload(std::string_view path);
    void UnloadByBundleName(std::string_view bundleName);
    void UnloadAllBundles() { bundles_.clear(); }

    int RefCount(std::string_view bundleName) const;  // 0: not loaded

private:
    struct LoadedAssetBundle {
        std::string BundleName;
        std::shared_ptr<Engine::AssetPack> Bundle;
        int RefCount = 1;
    };
    std::shared_ptr<Engine::AssetPack> LoadBundle(const std::string& name);
    void UnloadBundle(const std::string& name);
    std::vector<LoadedAssetBundle>::iterator Find(std::string_view name);

    const Data::BundleDataManager& data_;
    std::vector<LoadedAssetBundle> bundles_;
};

}  // namespace Bundle::Runtime

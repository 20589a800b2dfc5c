#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/resource/AssetRequest.h"
#include "core/resource/BundleDataManager.h"
#include "engine/resource/AssetPack.h"

// Keeps the loaded bundles and counts who uses them. Each load adds one reference
// to the bundle of the asset and one to every bundle met on the way down its
// dependencies, one met twice counting twice; each unload takes back just as many.
// What was taken out of a bundle lives on with whoever holds it.
namespace Bundle::Runtime {

class BundleLoader {
public:
    explicit BundleLoader(Data::BundleDataManager& data) : data_(data) {}

    // The bundle of an asset, with a new reference; none after a log line.
    std::shared_ptr<Engine::AssetPack> Load(std::string_view path) { return LoadTree(path, "Sync"); }
    // Queues a request for the asset; none, after a log line, when it has no bundle.
    std::shared_ptr<AssetRequest> LoadAsync(std::string_view path, AssetRequest::Reader read);
    void OnTick();  // once a frame: serves the requests

    void Unload(std::string_view path);
    void Unload(AssetRequest& request);  // at once, or as soon as it is done
    void UnloadByBundleName(std::string_view bundleName);
    void UnloadSelectedBundles(const std::vector<std::string>& bundleNames);  // however many use them
    void UnloadAllBundles() { bundles_.clear(); }
    // Takes references from the direct dependencies of an asset's bundle, and unloads none of them.
    void UpdateBundleDependenciesRefCount(std::string_view assetPath, int count);

    int RefCount(std::string_view bundleName) const;  // 0: not loaded, or held by nobody

private:
    struct LoadedAssetBundle {
        std::string BundleName;
        std::shared_ptr<Engine::AssetPack> Bundle;
        int RefCount = 1;
    };
    // `manner` is for the log.
    std::shared_ptr<Engine::AssetPack> LoadTree(std::string_view path, std::string_view manner);
    std::shared_ptr<Engine::AssetPack> LoadBundle(const std::string& name, std::string_view manner);
    void UnloadTree(const std::string& name, int count);
    void UnloadBundle(const std::string& name, int count);
    void UnloadAtlasBundle(const std::string& spriteBundleName);
    std::vector<LoadedAssetBundle>::iterator Find(std::string_view name);

    Data::BundleDataManager& data_;
    std::vector<LoadedAssetBundle> bundles_;               // the oldest first
    std::vector<std::shared_ptr<AssetRequest>> requests_;  // the same
};

}  // namespace Bundle::Runtime

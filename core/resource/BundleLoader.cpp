#include "core/resource/BundleLoader.h"

#include <algorithm>

#include "core/log/Log.h"

using Log::D;

namespace Bundle::Runtime {

std::shared_ptr<Engine::AssetPack> BundleLoader::Load(std::string_view path) {
    std::string name = data_.GetBundleName(path);
    if (name.empty()) return nullptr;
    std::shared_ptr<Engine::AssetPack> last;
    for (const std::string& bundle : data_.WithDependencies(name)) last = LoadBundle(bundle);
    return last;
}

std::shared_ptr<Engine::AssetPack> BundleLoader::LoadBundle(const std::string& name) {
    const Data::BundleInfoEx* info = data_.TryGetBundleInfoEx(name);
    if (!info) {
        D::Error("[BundleLoader]: Sync load {0} bundle is non-existent", name);
        return nullptr;
    }
    auto loaded = Find(name);
    if (loaded != bundles_.end()) {
        ++loaded->RefCount;
        return loaded->Bundle;
    }
    if (info->FileStatus == Data::BundleFileStatus::NeedDownload) {
        D::Error("[BundleLoader]: Sync load {0} bundle that is not downloaded!", name);
        return nullptr;
    }
    auto bundle = Engine::AssetPack::Open(Data::BundleDataManager::FileOf(*info));
    if (bundle) bundles_.push_back({name, bundle});
    else D::Error("[BundleLoader]: Sync load {0} bundle failed", name);
    return bundle;
}

void BundleLoader::Unload(std::string_view path) {
    std::string name = data_.GetBundleName(path);
    if (!name.empty()) UnloadByBundleName(name);
}

void BundleLoader::UnloadByBundleName(std::string_view bundleName) {
    for (const std::string& bundle : data_.WithDependencies(std::string(bundleName))) UnloadBundle(bundle);
}

void BundleLoader::UnloadBundle(const std::string& name) {
    auto loaded = Find(name);
    if (loaded == bundles_.end()) {
        D::Error("[BundleLoader] Unload fail, Name: {0}", name);
    } else if (--loaded->RefCount < 1) {
        bundles_.erase(loaded);
    }
}

int BundleLoader::RefCount(std::string_view bundleName) const {
    auto loaded = const_cast<BundleLoader*>(this)->Find(bundleName);
    return loaded == bundles_.end() ? 0 : loaded->RefCount;
}

std::vector<BundleLoader::LoadedAssetBundle>::iterator BundleLoader::Find(std::string_view name) {
    return std::ranges::find(bundles_, name, &LoadedAssetBundle::BundleName);
}

}  // namespace Bundle::Runtime

/*
 * Joins the bundle data, the downloader and the loader into one component and drives them from its
 * own life cycle. Init reads the manifests and then hands over to the downloader, and OnUpdate
 * keeps downloads and queued loads moving. Calls that name assets by path are turned into bundle
 * names here before they reach the downloader.
 */
#include "core/resource/BundleManager.h"

#include <algorithm>

#include "core/log/Log.h"
#include "engine/draw/Atlas.h"

using Log::D;

namespace Bundle::Runtime {

Engine::Routine BundleManager::Init(EBundleRuntimeEnv env) {
    data_.Init(env);
    co_await StartRoutine(downloader_.Init());
}

void BundleManager::OnEnable() {
    // The hook holds `this`, so OnDisable has to take it away before the component is gone.
    Engine::Atlas::OnMissing = [this](std::string_view name) { return RequestAtlas(name); };
}

void BundleManager::OnDisable() { Engine::Atlas::OnMissing = nullptr; }

void BundleManager::OnUpdate() {
    // Downloads first, so that a bundle saved in this frame can already be opened by the loader's
    // tick.
    downloader_.OnTickDownloaderRequests();
    loader_.OnTick();
}

// Nobody gives this one back. So it must not hold its sprites: it goes when they do.
std::shared_ptr<Engine::Atlas> BundleManager::RequestAtlas(std::string_view atlasName) {
    std::string path = data_.GetAtlasPath(atlasName);
    if (path.empty()) return nullptr;
    auto atlas = Load<Engine::Atlas>(path);
    // Takes back what the load has just added: sprites with 2 references went to 3 and return to
    // 2.
    loader_.UpdateBundleDependenciesRefCount(path, 1);
    return atlas;
}

bool BundleManager::GiveUpDownloadedSet() {
    if (!data_.GiveUpPersistentManifest()) return false;
    // Otherwise a load would find a bundle of the old set under the same name and hand it out.
    loader_.UnloadAllBundles();
    return true;
}

void BundleManager::LogFailedLoad(std::string_view manner, std::string_view path) {
    D::Error("[BundleManager] {0} load asset failed: {1}", manner, path);
}

void BundleManager::ManualDownloadBundle(const std::vector<std::string>& paths, BundleSetDownloaderRequest::CompleteCall callback,
                                         BundleSetDownloaderRequest::ProgressCall progressCallback) {
    auto refuse = [&](std::string_view message, const auto&... what) {
        D::Error(message, what...);
        if (callback) callback(false);
    };
    if (paths.empty()) return refuse("[BundleManager] Manual bundle path array is null");
    std::vector<std::string> bundles;
    for (const std::string& path : paths) {
        std::string bundle = data_.GetBundleName(path);
        // One unknown path refuses the whole order, and nothing is queued.
        if (bundle.empty()) return refuse("[BundleManager] Manual bundle dose not exist, {0}", path);
        // Several assets may share a bundle, which is then asked for once.
        if (std::ranges::find(bundles, bundle) == bundles.end()) bundles.push_back(std::move(bundle));
    }
    downloader_.ManualDownloadBundle(bundles, std::move(callback), std::move(progressCallback));
}

bool BundleManager::CouldNotKeep(std::string_view path) const {
    // Looks at the dependencies too, since the asset needs them as much as its own bundle.
    return std::ranges::any_of(data_.WithDependencies(data_.GetBundleName(path)),
                               [this](const std::string& bundle) { return data_.Unwritten.contains(bundle); });
}

}  // namespace Bundle::Runtime

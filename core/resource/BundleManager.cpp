#include "core/resource/BundleManager.h"

#include <algorithm>

#include "core/log/Log.h"

using Log::D;

namespace Bundle::Runtime {

Engine::Routine BundleManager::Init() {
    data_.Init();
    co_await StartRoutine(downloader_.Init());
}

bool BundleManager::GiveUpDownloadedSet() {
    if (!data_.GiveUpPersistentManifest()) return false;
    loader_.UnloadAllBundles();
    return true;
}

void BundleManager::LogFailedLoad(std::string_view path) { D::Error("[BundleManager] Sync load asset failed: {0}", path); }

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
        if (bundle.empty()) return refuse("[BundleManager] Manual bundle dose not exist, {0}", path);
        if (std::ranges::find(bundles, bundle) == bundles.end()) bundles.push_back(std::move(bundle));
    }
    downloader_.ManualDownloadBundle(bundles, std::move(callback), std::move(progressCallback));
}

}  // namespace Bundle::Runtime

#include "core/resource/BundleManager.h"

#include <algorithm>

#include "core/log/Log.h"

using Log::D;

namespace Bundle::Runtime {

Engine::Routine BundleManager::Init() {
    data_.Init();
    co_await StartRoutine(downloader_.Init());
}

void BundleManager::LogFailedLoad(std::string_view path) { D::Error("[BundleManager] Sync load asset failed: {0}", path); }

void BundleManager::ManualDownloadBundle(const std::vector<std::string>& paths, BundleSetDownloaderRequest::CompleteCall callback,
                                         BundleSetDownloaderRequest::ProgressCall progressCallback) {
    std::vector<std::string> bundles;
    std::string_view missing;
    for (const std::string& path : paths) {
        std::string bundle = data_.GetBundleName(path);
        if (bundle.empty()) {
            missing = path;
            break;
        }
        if (std::ranges::find(bundles, bundle) == bundles.end()) bundles.push_back(std::move(bundle));
    }
    if (!paths.empty() && missing.empty()) {
        downloader_.ManualDownloadBundle(bundles, std::move(callback), std::move(progressCallback));
        return;
    }
    if (paths.empty()) D::Error("[BundleManager] Manual bundle path array is null");
    else D::Error("[BundleManager] Manual bundle dose not exist, {0}", missing);
    if (callback) callback(false);
}

}  // namespace Bundle::Runtime

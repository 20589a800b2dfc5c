#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/resource/BundleDownloads.h"
#include "engine/scene/Component.h"

// Brings bundles from the content server: by itself some time after the start,
// when the server has a newer set, and whenever the game asks for the content of
// an event. Sets of files wait in a queue and share a few downloads at a time.
namespace Bundle::Runtime {

class BundleDownloaderManager {
public:
    BundleDownloaderManager(Data::BundleDataManager& data, Engine::Component& runner) : data_(data), runner_(runner) {}

    Engine::Routine Init();
    void OnTickDownloaderRequests();  // once a frame

    // The bundles and all that they depend on. The callback may be empty.
    void ManualDownloadBundle(const std::vector<std::string>& bundleNames, BundleSetDownloaderRequest::CompleteCall callback,
                              BundleSetDownloaderRequest::ProgressCall progressCallback);

private:
    Engine::Routine DownloadBundle();
    Engine::Routine DownloadRemoteManifest();
    Engine::Routine DownloadBundleToPersistentPath();
    std::shared_ptr<BundleSetDownloaderRequest> Queue(const std::vector<BundleInfo>& bundles);

    Data::BundleDataManager& data_;
    Engine::Component& runner_;
    std::optional<Manifest> serverManifest_;
    std::string serverManifestContent_;
    std::vector<std::shared_ptr<BundleSetDownloaderRequest>> requests_;  // the oldest first
};

}  // namespace Bundle::Runtime

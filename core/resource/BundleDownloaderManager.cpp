/*
 * Turns a manifest from the server into files on disk in two routines run one after the other: the
 * first keeps a usable manifest in serverManifest_, the second works out from it which bundles are
 * missing and waits for them. Both this path and the one for content asked for by hand end in
 * Queue, which only stores a set. Nothing moves until OnTickDownloaderRequests runs, so a routine
 * that waits for a set depends on that tick going on.
 */
#include "core/resource/BundleDownloaderManager.h"

#include <algorithm>
#include <unordered_set>

#include "core/log/Log.h"

using Engine::Http;
using Engine::Routine;
using Log::D;

namespace Bundle::Runtime {
namespace {

constexpr int MostDownloads = 10;
constexpr std::size_t MostQuoted = 200;  // letters of a bad manifest in the log

}  // namespace

Routine BundleDownloaderManager::Init() {
    co_await Engine::NextFrame();
    // Done before the checks below, so the maps are built even when the server is switched off or
    // out of reach.
    data_.Reconcile();
    const BundleSettings& settings = BundleSettings::Get();
    if (!settings.EnableRemoteBundle || !Http::IsReachable() || data_.BundleUrl().empty()) co_return;
    Engine::RoutineHandle download = runner_.StartRoutine(DownloadBundle());
    // A negative delay makes the caller wait until the whole download has ended. With zero or more
    // it runs beside the game.
    if (settings.CheckRemoteBundleDelayTime < 0) co_await download;
}

Routine BundleDownloaderManager::DownloadBundle() {
    co_await Engine::Seconds(static_cast<float>(BundleSettings::Get().CheckRemoteBundleDelayTime));
    co_await runner_.StartRoutine(DownloadRemoteManifest());
    co_await runner_.StartRoutine(DownloadBundleToPersistentPath());
}

Routine BundleDownloaderManager::DownloadRemoteManifest() {
    auto request =
        Http::Send({.url = data_.BundleUrl() + "/" + data_.ManifestName(), .timeOut = BundleSettings::Get().RequestTimeout});
    co_await Engine::Until([&] { return request.IsDone(); });
    if (!request.HasSucceeded()) co_return;
    try {
        Manifest manifest = Manifest::Read(request.Body());
        // On this way out, as on a failed request or unreadable text, serverManifest_ stays as it
        // was, and the next routine can still work with the local manifest.
        if (!manifest.CanReplace(data_.LocalManifest())) co_return;
        serverManifest_ = std::move(manifest);
        serverManifestContent_ = request.Body();
    } catch (const std::exception& error) {
        D::Error("[BundleManager] Decoding server manifest failed. Json {0}. Error {1}", request.Body().substr(0, MostQuoted),
                 error.what());
    }
}

Routine BundleDownloaderManager::DownloadBundleToPersistentPath() {
    // With local code 11 and server code 12 every bundle but the manual ones is checked. Without a
    // server manifest, or with equal codes, only the remote-only ones of the local manifest are.
    bool isNewSet = serverManifest_ && serverManifest_->BundleCode != data_.LocalManifest().BundleCode;
    Manifest manifest = isNewSet ? *serverManifest_ : data_.LocalManifest();
    std::vector<BundleInfo> missing;
    for (const BundleInfo& info : manifest.BundleInfos) {
        if (info.IsManualOnly || (!isNewSet && !info.IsRemoteOnly)) continue;
        // What is in use stays usable until the new file is here.
        if (data_.CheckBundleFileStatus(info) == Data::BundleFileStatus::NeedDownload) missing.push_back(info);
    }
    if (!missing.empty()) {
        auto request = Queue(missing);
        co_await Engine::Until([&] { return request->IsDone(); });
        if (request->Status() != EBundleDownloadStatus::Succeed) co_return;
    }
    // Comes last, after every missing file has succeeded. A set that failed has already returned
    // above, so the local manifest stays in charge.
    if (isNewSet) data_.SaveServerManifestToPersistent(serverManifestContent_, manifest);
    serverManifestContent_.clear();
}

void BundleDownloaderManager::ManualDownloadBundle(const std::vector<std::string>& bundleNames,
                                                   BundleSetDownloaderRequest::CompleteCall callback,
                                                   BundleSetDownloaderRequest::ProgressCall progressCallback) {
    std::vector<BundleInfo> bundles;
    std::vector<std::string> names = bundleNames;
    std::unordered_set<std::string> known(names.begin(), names.end());
    // The list grows while it is walked, hence the index. If A needs B and C, and B needs C, it
    // goes from A to A, B, C, and the second C is turned away by `known`. An unknown name is
    // logged and skipped, and the others still go on.
    for (std::size_t next = 0; next < names.size(); ++next) {
        const Data::BundleInfoEx* bundle = data_.TryGetBundleInfoEx(names[next]);
        if (!bundle) {
            D::Error("[BundleManager] Failed to find bundle info for dependency, {0}", names[next]);
            continue;
        }
        bundles.push_back(bundle->Info);
        for (const std::string& dependency : bundle->Info.Dependencies) {
            if (known.insert(dependency).second) names.push_back(dependency);
        }
    }
    auto request = Queue(bundles);
    if (callback) request->OnComplete(std::move(callback));
    if (progressCallback) request->OnProgress(std::move(progressCallback));
}

std::shared_ptr<BundleSetDownloaderRequest> BundleDownloaderManager::Queue(const std::vector<BundleInfo>& bundles) {
    return requests_.emplace_back(std::make_shared<BundleSetDownloaderRequest>(data_, bundles));
}

void BundleDownloaderManager::OnTickDownloaderRequests() {
    int budget = std::clamp(BundleSettings::Get().ConcurrentFileDownloadMaxNum, 1, MostDownloads);
    // By index: a callback may ask for more.
    for (std::size_t index = 0; index < requests_.size() && budget > 0; ++index) {
        // Its own pointer, since a callback within Update may add a set and move the elements of
        // the vector.
        auto request = requests_[index];
        request->Update();
        // The number returned includes files started in earlier frames, so the budget limits all
        // sets together: with 4 allowed and 3 taken by the oldest set, the next one gets 1.
        if (!request->IsDone()) budget -= request->TryStartDownloads(budget);
    }
    std::erase_if(requests_, [](const auto& request) { return request->IsDone(); });
}

}  // namespace Bundle::Runtime

#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "core/resource/BundleDataManager.h"
#include "engine/net/Http.h"

// Single files, and sets of them, on their way from the content server to the
// data directory. Polled once a frame; nothing is tried twice.
namespace Bundle::Runtime {

enum class EBundleDownloadStatus { None, Downloading, Succeed, Failed };

class BundleFileDownloader {
public:
    BundleFileDownloader(Data::BundleDataManager& data, BundleInfo info) : data_(&data), info_(std::move(info)) {}

    EBundleDownloadStatus Status = EBundleDownloadStatus::None;

    void StartDownload();  // succeeds at once when the file is there
    void CheckFinish();
    void CheckTimeout();  // gives up on a server that sends nothing more, however long a living download takes
    std::uint64_t GetDownloadedBytes() const;

private:
    void Fail(std::string_view reason);
    bool SaveAssetBundleFile(const std::string& bytes);

    Data::BundleDataManager* data_;
    BundleInfo info_;
    Engine::HttpRequest request_;
    std::uint64_t latestBytes_ = 0;
    double latestProgress_ = 0;  // real time at which bytes last came in
};

class BundleSetDownloaderRequest {
public:
    using CompleteCall = std::function<void(bool succeeded)>;
    using ProgressCall = std::function<void(std::uint64_t bytes, std::uint64_t total)>;

    BundleSetDownloaderRequest(Data::BundleDataManager& data, const std::vector<BundleInfo>& bundles);

    // A listener that comes too late is called at once.
    void OnComplete(CompleteCall call);
    void OnProgress(ProgressCall call);

    EBundleDownloadStatus Status() const { return status_; }
    bool IsDone() const { return status_ == EBundleDownloadStatus::Succeed || status_ == EBundleDownloadStatus::Failed; }

    void Update();
    int TryStartDownloads(int allowedCount);  // how many run now

private:
    void ReportProgress();

    EBundleDownloadStatus status_ = EBundleDownloadStatus::None;
    std::vector<BundleFileDownloader> downloaders_;
    std::vector<CompleteCall> onComplete_;
    std::vector<ProgressCall> onProgress_;
    std::uint64_t lastBytes_ = UINT64_MAX;  // so that the first report always comes
    std::uint64_t totalBytes_ = 0;
};

}  // namespace Bundle::Runtime

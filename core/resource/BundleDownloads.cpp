/*
 * Takes a file from request to disk by polling: a set starts its files in TryStartDownloads, and
 * Update later looks at each one, saves or fails it, reports the bytes and closes the set when
 * none is left open. The status of a file steers all this, since the checks pass over those that
 * are not downloading. A saved file is announced to the data manager, through which the rest of
 * the game learns of it.
 */
#include "core/resource/BundleDownloads.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/log/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Hash.h"
#include "engine/time/Clock.h"

using Log::D;

namespace Bundle::Runtime {

void BundleFileDownloader::StartDownload() {
    const Data::BundleInfoEx* bundle = data_->TryGetBundleInfoEx(info_.BundleName);
    // The hash must agree too, because info_ may come from a newer manifest than the one the data
    // manager goes by.
    if (bundle && bundle->Info.Hash == info_.Hash && bundle->FileStatus != Data::BundleFileStatus::NeedDownload) {
        Status = EBundleDownloadStatus::Succeed;
        return;
    }
    std::string address = data_->BundleUrl();
    if (address.empty()) return Fail("there is no server");
    Status = EBundleDownloadStatus::Downloading;
    // The wait for the first byte counts from here. Left at 0, the file could pass for stalled at
    // the first check.
    latestProgress_ = Engine::Clock::RealTime();
    // The mark tells of the latest try only, so a new one wipes it.
    data_->Unwritten.erase(info_.BundleName);
    request_ = Engine::Http::Send({.url = address + "/" + info_.BundleName, .largestBody = Engine::HttpCall::LargestFile});
}

void BundleFileDownloader::CheckFinish() {
    if (Status != EBundleDownloadStatus::Downloading || !request_.IsDone()) return;
    if (request_.HasSucceeded()) {
        Status = SaveAssetBundleFile(request_.Body()) ? EBundleDownloadStatus::Succeed : EBundleDownloadStatus::Failed;
    } else {
        Fail(request_.Error());
    }
    request_ = {};
}

// Measures the time since the byte count last changed, not the whole duration. With a timeout of
// 10 seconds, a file that takes 60 goes on as long as no pause is longer than 10.
void BundleFileDownloader::CheckTimeout() {
    if (Status != EBundleDownloadStatus::Downloading) return;
    std::uint64_t bytes = request_.BytesSoFar();
    if (bytes != latestBytes_) {
        latestBytes_ = bytes;
        latestProgress_ = Engine::Clock::RealTime();
    }
    bool isStalled = Engine::Clock::RealTime() - latestProgress_ > BundleSettings::Get().RequestTimeout;
    // A negative size counts as 0 here. Cast directly, -1 would become the largest 64-bit number
    // and no body would be too long.
    bool isTooLong = bytes > static_cast<std::uint64_t>(std::max(info_.Size, 0));
    if (!isStalled && !isTooLong) return;
    request_.Abort();
    Fail(isStalled ? "the server sends nothing more" : "the server sends more than the manifest says");
    request_ = {};
}

void BundleFileDownloader::Fail(std::string_view reason) {
    D::Error("[BundleManager] Downloading bundle {0} failed. Error {1}", info_.BundleName, reason);
    Status = EBundleDownloadStatus::Failed;
}

std::uint64_t BundleFileDownloader::GetDownloadedBytes() const {
    // A file that was there already never counted a byte, and the last bytes of a finished one may
    // not have been counted either, so success stands for the full size.
    return Status == EBundleDownloadStatus::Succeed ? info_.Size : latestBytes_;
}

bool BundleFileDownloader::SaveAssetBundleFile(const std::string& bytes) {
    try {
        // The cheap test goes before the hash. Both throw into the catch below, so a wrong body is
        // marked in Unwritten just like a write that throws.
        if (bytes.size() != static_cast<std::size_t>(info_.Size)) {
            throw std::runtime_error(fmt::format("[BundleManager] {} size error! expected {} but file size {}", info_.BundleName,
                                                 info_.Size, bytes.size()));
        }
        if (Engine::Sha256(bytes) != info_.Hash) throw std::runtime_error("its content is not what the manifest says");
        Engine::Files::Write(Data::BundleDataManager::PersistentFile(info_.BundleName), bytes);
        // Only after the write, so that nobody is told of a file that is not there yet.
        data_->UpdateBundleInfoStatus(info_, Data::BundleFileStatus::Downloaded);
        return true;
    } catch (const std::exception& error) {
        D::Error("[BundleManager] Writing server bundle {0} failed. Error {1}", info_.BundleName, error.what());
        data_->Unwritten.insert(info_.BundleName);
        return false;
    }
}

BundleSetDownloaderRequest::BundleSetDownloaderRequest(Data::BundleDataManager& data, const std::vector<BundleInfo>& bundles) {
    for (const BundleInfo& bundle : bundles) {
        totalBytes_ += std::max(bundle.Size, 0);
        downloaders_.emplace_back(data, bundle);
    }
}

void BundleSetDownloaderRequest::OnComplete(CompleteCall call) {
    if (IsDone()) call(status_ == EBundleDownloadStatus::Succeed);
    else onComplete_.push_back(std::move(call));
}

void BundleSetDownloaderRequest::OnProgress(ProgressCall call) {
    if (IsDone()) call(totalBytes_, totalBytes_);
    else onProgress_.push_back(std::move(call));
}

void BundleSetDownloaderRequest::Update() {
    if (IsDone()) return;
    for (BundleFileDownloader& file : downloaders_) {
        file.CheckFinish();
        file.CheckTimeout();
    }
    // Before the completion calls, so that a listener hears the final byte count first.
    ReportProgress();

    auto count = [this](EBundleDownloadStatus status) {
        return std::ranges::count(downloaders_, status, &BundleFileDownloader::Status);
    };
    auto failed = count(EBundleDownloadStatus::Failed);
    // One failure does not stop the others. Of 5 files with 1 failed and 3 succeeded, the set
    // waits for the fifth and then ends as failed.
    if (failed + count(EBundleDownloadStatus::Succeed) < std::ssize(downloaders_)) return;
    status_ = failed > 0 ? EBundleDownloadStatus::Failed : EBundleDownloadStatus::Succeed;
    // The list is emptied before the calls and the status is already final, so a listener added
    // from within a call is served at once and does not disturb the loop.
    for (const CompleteCall& call : std::exchange(onComplete_, {})) call(failed == 0);
}

void BundleSetDownloaderRequest::ReportProgress() {
    std::uint64_t bytes = 0;
    for (const BundleFileDownloader& file : downloaders_) bytes += file.GetDownloadedBytes();
    // Without listeners lastBytes_ is left alone, so the first one to come gets a report even if
    // no byte has moved.
    if (onProgress_.empty() || bytes == lastBytes_) return;
    lastBytes_ = bytes;
    for (const ProgressCall& call : std::vector(onProgress_)) call(bytes, totalBytes_);
}

// Walks the files in order and counts those running and those just started. With 3 allowed and the
// states succeeded, downloading, none, none, none, it starts two and returns 3. A file that ends
// at once inside StartDownload still takes a place for this call.
int BundleSetDownloaderRequest::TryStartDownloads(int allowedCount) {
    int running = 0;
    for (BundleFileDownloader& file : downloaders_) {
        if (running >= allowedCount) break;
        if (file.Status == EBundleDownloadStatus::None) file.StartDownload();
        else if (file.Status != EBundleDownloadStatus::Downloading) continue;
        ++running;
    }
    if (running > 0 && status_ == EBundleDownloadStatus::None) status_ = EBundleDownloadStatus::Downloading;
    return running;
}

}  // namespace Bundle::Runtime

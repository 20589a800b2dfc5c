/*
 * Fetches the demands of the newest release from a server and checks whether this phone meets
 * them. Request starts the download as a routine and returns at once; the manifest reaches the
 * caller through the callback. CheckCanUpdateByDeviceInfo does not wait for it but reads the
 * demands held by VersionUpdateDataManager.
 */
#include "platform/update/VersionUpdateManager.h"

#include <fmt/format.h>

#include "core/log/Log.h"
#include "device/Profile.h"
#include "device/services/AppServices.h"
#include "engine/base/Fields.h"
#include "engine/files/JsonFields.h"
#include "engine/net/Http.h"
#include "engine/resource/SettingsRecord.h"
#include "platform/PlatformDefine.h"
#include "platform/device/DeviceDefine.h"

namespace VersionUpdate {
namespace {

// The built-in record "VersionUpdateSettings".
struct VersionUpdateSettings {
    bool EnableRemoteVersionUpdate = false;
    std::string ProjectName = "project", Host = "https://localhost";
    int RequestTimeout = 2;                      // seconds
    int CheckRemoteVersionUpdateDelayTime = 40;  // seconds: the start has the network to itself
    FIELDS(EnableRemoteVersionUpdate, ProjectName, Host, RequestTimeout, CheckRemoteVersionUpdateDelayTime)
};

struct MinManifest {
    std::string MinVersion;
    std::vector<std::string> ForceVersion;
    float MinRAM = 0, MinSystemVersion = 0, MinIPadSystemVersion = 0, MinIPodSystemVersion = 0;
    FIELDS(MinVersion, ForceVersion, MinRAM, MinSystemVersion, MinIPadSystemVersion, MinIPodSystemVersion)
};

constexpr std::size_t MostQuoted = 200;  // letters of a bad manifest in the log

// The callback is taken by value because the routine outlives the call that started it. It is
// called only with a manifest that could be read; each other way out ends without a word to the
// caller.
Engine::Routine DownloadVersionUpdate(std::function<void(VersionUpdateManager::Manifest)> callback) {
    const auto server = Engine::ReadSettings<VersionUpdateSettings>("VersionUpdateSettings");
    // Tested before the delay, so a phone that is offline at this moment does not try again later.
    // A network lost during the wait shows up as a failed request.
    if (!server.EnableRemoteVersionUpdate || !Engine::Http::IsReachable()) co_return;
    co_await Engine::Seconds(static_cast<float>(server.CheckRemoteVersionUpdateDelayTime));
    std::string url = fmt::format("{}/{}/VersionUpdate/release/Android/1.0/manifest.json", server.Host, server.ProjectName);
    auto request = Engine::Http::Send({.url = url, .timeOut = server.RequestTimeout});
    co_await Engine::Until([&] { return request.IsDone(); });
    if (!request.HasSucceeded()) co_return;
    MinManifest said;
    try {
        Engine::ReadJson(request.Body(), said, {.ignoreNameCase = true});
    } catch (const Engine::JsonError& error) {
        // Only the first 200 characters are logged, since the body may be a whole page of
        // something else.
        Log::D::Error("[VersionUpdateDownloader] Decoding server min manifest failed. Json {0}. Error {1}",
                      request.Body().substr(0, MostQuoted), error.what());
        co_return;
    }
    // Handed over by position, so the order here must follow that of Manifest.
    callback({said.MinVersion, said.ForceVersion, said.MinRAM, said.MinSystemVersion, said.MinIPadSystemVersion,
              said.MinIPodSystemVersion});
}

}  // namespace

void VersionUpdateManager::Request(std::function<void(Manifest)> callback) {
    StartRoutine(DownloadVersionUpdate(std::move(callback)));
}

bool VersionUpdateManager::CheckCanUpdateByDeviceInfo() {
    const auto& needs = *Data::VersionUpdate::VersionUpdateDataManager::Instance();
    // The demand is multiplied by 1024 to compare it with megabytes: 2 asks for 2048, and a phone
    // that reports 1900 fails. The system version is compared with the SDK number, not with
    // Android's public version. A demand of 0 is always met.
    return needs.MinRAM() * 1024 <= static_cast<float>(Device::Profile::Current().memoryMegabytes) &&
           needs.MinSystemVersion() <= static_cast<float>(Platform::Device::DeviceDefine::GetSDKVersion());
}

void VersionUpdateManager::GotoUpdate() { Device::OpenInBrowser(Platform::PlatformDefine::AppStoreUrl()); }

}  // namespace VersionUpdate

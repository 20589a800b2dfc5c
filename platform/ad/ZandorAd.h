#pragma once

#include <functional>
#include <string>

#include "engine/time/DateTime.h"
#include "platform/LibraryReports.h"
#include "platform/ad/AdData.h"

// The way into the phone's ad library. Every question is answered in a later frame, and every
// answer comes on the main thread. An ad belongs to a placement, which the library fills, and
// is shown for a position in the game, which is there for reports.
namespace ADSDKv3 {

// Hears what becomes of the ads of one placement; `platform` is who sold the ad.
struct ADListener {
    using Call = std::function<void(const std::string& platform)>;

    std::function<void(const std::string& platform, const AdError&)> OnError;
    Call OnADLoaded = {}, OnADShow = {}, OnADClick = {}, OnADClose = {}, OnRewardedVideoCompleted = {};
};

struct ZandorAdSettings {
    bool IsDebug = false, IsTestMode = false, IsShowLog = false;
    std::string ProductionId;  // needed
    std::string Uuid, CampaignId, MediaSource, AfStatus;
    Engine::DateTime InstallTime;

    std::function<void()> OnInitSuccess = {};
    std::function<void(const AdError&)> OnInitError = {};
    // What the library wants to report.
    Platform::LibraryReports::SendEvent SendEvent = {};
    Platform::LibraryReports::SetProperty SetEventProperty = {};
};

enum class BannerPosition { Bottom, Top };

class ZandorAd {
public:
    static void Init(const ZandorAdSettings& settings);  // throws without a production id
    // Asks for other ads when the player turns out to come from another campaign.
    static void RequestForCampaign(const std::string& mediaSource, const std::string& campaignId, const std::string& afStatus);
    static std::string CreateAdShowId();
    static void SetMuteAd(bool mute);
    static void ShowNetworkDebugger();

    static void SetADListener(const std::string& placementId, ADListener listener);  // in place of the one before
    static void SetAdImpressionListener(std::function<void(const AdFilledData&)> callback);

    static void Load(const std::string& placementId);
    static void IsValid(const std::string& placementId, const std::string& positionId, std::function<void(bool)> callback);
    static void GetValidAdInfo(const std::string& placementId, const std::string& positionId,
                               std::function<void(const AdUnitInfo&)> callback);
    static void IsReady(const std::string& placementId, const std::string& positionId, const std::string& adShowId,
                        std::function<void(bool)> callback);
    static void Show(const std::string& placementId, const std::string& positionId, const std::string& adShowId);

    static void SetBannerSize(const std::string& placementId, int size);
    static float GetBannerSizePixel(const std::string& placementId);
    static float GetBannerOffsetPixel(const std::string& placementId);
    static void ShowBannerAD(const std::string& placementId, const std::string& positionId, BannerPosition position, float offset,
                             bool relativeSafeArea, const std::string& bgColor);
    static void HideBanner(const std::string& placementId);
};

}  // namespace ADSDKv3

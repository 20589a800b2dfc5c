/*
 * Passes each request on to the phone's ad library and sees to it that the answer finds its way
 * back. Before a call that will be answered, the caller's function is stored in an EventCallback
 * node, and the node's name goes along with the call. Questions also carry a number, by which the
 * node picks the one function that waits for that answer. Init fills the library's settings and
 * starts it; the campaign it names is remembered, so that the same one is not asked for twice.
 */
#include "platform/ad/ZandorAd.h"

#include <array>
#include <stdexcept>

#include "core/utils/Guid.h"
#include "device/Calls.h"
#include "engine/scene/Node.h"
#include "platform/ad/EventCallback.h"

namespace ADSDKv3 {
namespace {

std::array<std::string, 3> campaign;  // for which the library has been asked

// Result is named by the caller and is void unless something is to come back; the other types
// follow from the arguments.
template <class Result = void, class... Args>
Result Call(std::string_view method, const Args&... args) {
    return Device::Call<Result>("com.quillon.orvik.adsdk.AdSdkBridge", method, args...);
}

}  // namespace

void ZandorAd::Init(const ZandorAdSettings& settings) {
    constexpr const char* Configuration = "ad/adConfig/";
    constexpr const char* NoExperiments = "{}";
    // Checked first, so that a refused call changes neither the stored settings nor the campaign.
    if (settings.ProductionId.empty()) throw std::invalid_argument("ZandorAd.Init: ProductionId is invalid!!!!!!!!!!");
    // Stored before the library starts, so that its first report already finds the functions.
    EventCallback::Get(EventCallback::Shared).Settings = settings;
    campaign = {settings.MediaSource, settings.CampaignId, settings.AfStatus};

    Device::PhoneObject& library = Device::Calls::Class("com.quillon.orvik.adsdk.AdSdkBridgeSettings");
    library.Call("setProductionId", settings.ProductionId);
    library.Call("setLocalDomainConfigPath", Configuration);
    library.Call("setDebug", settings.IsDebug);
    library.Call("setShowLog", settings.IsShowLog);
    library.Call("setTestMode", settings.IsTestMode);
    library.Call("setForceLocal", false);
    library.Call("setMediaSource", settings.MediaSource);
    library.Call("setCampaignId", settings.CampaignId);
    library.Call("setAfStatus", settings.AfStatus);
    library.Call("setUuid", settings.Uuid);
    library.Call("setAbTestJson", NoExperiments);
    library.Call("setInstallTime", settings.InstallTime.UnixMs());
    library.Call("setInitListenerCallback", EventCallback::Shared);
    // Comes last, when all the settings above have been handed over.
    Call("init");
}

void ZandorAd::RequestForCampaign(const std::string& mediaSource, const std::string& campaignId, const std::string& afStatus) {
    std::array wanted{mediaSource, campaignId, afStatus};
    // All three must match. After Init with "a", "b", "c", a request for "a", "b", "c" ends here,
    // while "a", "b", "d" is remembered and sent.
    if (wanted == campaign) return;
    campaign = wanted;
    Call("requestForCampaign", mediaSource, campaignId, afStatus);
}

std::string ZandorAd::CreateAdShowId() { return Utils::NewGuid(); }
void ZandorAd::SetMuteAd(bool mute) { Call("setMuteAd", mute); }
void ZandorAd::ShowNetworkDebugger() { Call("showNetworkDebugger"); }

void ZandorAd::SetADListener(const std::string& placementId, ADListener listener) {
    std::string receiver = EventCallback::NameOf(placementId);
    // Get makes the node if there is none yet, so the name given to the library below already has
    // a receiver.
    EventCallback::Get(receiver).Listener = std::move(listener);
    Call("setADListener", placementId, receiver);
}

void ZandorAd::SetAdImpressionListener(std::function<void(const AdFilledData&)> callback) {
    // Shares its node with Init but not its field: Init replaces only Settings, so the two calls
    // don't undo each other.
    EventCallback::Get(EventCallback::Shared).OnAdImpression = std::move(callback);
    Call("setAdImpressionListener", EventCallback::Shared);
}

void ZandorAd::Load(const std::string& placementId) { Call("load", placementId); }

void ZandorAd::IsValid(const std::string& placementId, const std::string& positionId, std::function<void(bool)> callback) {
    std::string receiver = EventCallback::NameOf(placementId);
    // Add comes before the call, so the function is already waiting when the answer arrives. If it
    // gets number 3, the library sends back "True 3" or the like, and the node calls it once and
    // forgets it.
    int question = EventCallback::Get(receiver).IsValid.Add(std::move(callback));
    Call("isValid", placementId, positionId, receiver, question);
}

void ZandorAd::GetValidAdInfo(const std::string& placementId, const std::string& positionId,
                              std::function<void(const AdUnitInfo&)> callback) {
    std::string receiver = EventCallback::NameOf(placementId);
    // The number comes back as CallbackId inside a JSON text, beside the ad's data.
    int question = EventCallback::Get(receiver).ValidAdInfo.Add(std::move(callback));
    Call("getValidAdInfo", placementId, positionId, receiver, question);
}

void ZandorAd::IsReady(const std::string& placementId, const std::string& positionId, const std::string& adShowId,
                       std::function<void(bool)> callback) {
    std::string receiver = EventCallback::NameOf(placementId);
    // IsReady counts apart from IsValid, so both may have a question 3 at one node; the name of
    // the message tells them apart.
    int question = EventCallback::Get(receiver).IsReady.Add(std::move(callback));
    Call("isReady", placementId, positionId, adShowId, receiver, question);
}

void ZandorAd::Show(const std::string& placementId, const std::string& positionId, const std::string& adShowId) {
    Call("show", placementId, positionId, adShowId);
}

void ZandorAd::SetBannerSize(const std::string& placementId, int size) { Call("setBannerSize", placementId, size); }

// Unlike the questions above, this returns the library's answer directly.
float ZandorAd::GetBannerSizePixel(const std::string& placementId) { return Call<float>("getBannerHeightPixel", placementId); }

float ZandorAd::GetBannerOffsetPixel(const std::string& placementId) { return Call<float>("getBannerOffsetPixel", placementId); }

void ZandorAd::ShowBannerAD(const std::string& placementId, const std::string& positionId, BannerPosition position, float offset,
                            bool relativeSafeArea, const std::string& bgColor) {
    // The library takes these in another order than this method does. The position goes as a
    // number, 0 for Bottom and 1 for Top, so the order of that enum matters.
    Call("showBanner", placementId, static_cast<int>(position), offset, positionId, relativeSafeArea, bgColor);
}

void ZandorAd::HideBanner(const std::string& placementId) { Call("hideBanner", placementId); }

}  // namespace ADSDKv3

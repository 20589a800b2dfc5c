#include "platform/ad/AdMgr.h"

#include "device/Calls.h"
#include "device/Listener.h"
#include "platform/PlatformDefine.h"

namespace Platform::Ad {
namespace {

constexpr const char* Library = "com.quillon.orvik.adsdk.AdSdkBridge";
constexpr const char* RewardPlacement = "common_rewardAd";

}  // namespace

// There is no placement before the library has started.
void AdMgr::Create(Engine::DateTime installTime) {
    Singleton::Create();
    constexpr const char* Receiver = "EventCallback_Listener";
    ::Device::Listener::Create(Receiver).On("OnInitSuccess", [](const std::string&) { Instance()->Reload(); });
    ::Device::PhoneObject& settings = ::Device::Calls::Class("com.quillon.orvik.adsdk.AdSdkBridgeSettings");
    settings.Call("setProductionId", PlatformDefine::ProductionId);
    settings.Call("setInstallTime", installTime.UnixMs());
    settings.Call("setInitListenerCallback", Receiver);
    ::Device::Call(Library, "init");
}

void AdMgr::Reload() {
    if (std::exchange(hasReward_, true)) return;
    std::string receiver = std::string("EventCallback_") + RewardPlacement;
    ::Device::Listener::Create(receiver)
        .On("OnADLoaded", [this](const std::string&) { isRewardReady_ = true; })
        .On("OnADShow", [this](const std::string&) { Tell(AdShowType::Show); })
        .On("OnRewardedVideoCompleted", [this](const std::string&) { Tell(AdShowType::Complete); })
        .On("OnADClose", [this](const std::string&) { Tell(AdShowType::Close); });
    ::Device::Call(Library, "setADListener", RewardPlacement, receiver);
    ::Device::Call(Library, "load", RewardPlacement);
}

void AdMgr::ShowReward(std::string_view position, const Callback& callback) {
    if (!IsRewardAllowed) return;
    if (!isRewardReady_) return callback(AdShowType::NotReady);
    ShowRewardDirect(position, callback);
}

void AdMgr::ShowRewardDirect(std::string_view position, const Callback& callback) {
    if (!IsRewardAllowed) return;
    callback(AdShowType::BeforeShow);
    onReward_ = callback;
    ::Device::Call(Library, "show", RewardPlacement, position, GetShowId(position));
}

void AdMgr::Tell(AdShowType what) {
    if (auto call = onReward_) call(what);
}

}  // namespace Platform::Ad

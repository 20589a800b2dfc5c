#include "platform/ad/AdMgr.h"

#include "device/Calls.h"
#include "device/Messages.h"
#include "engine/scene/Node.h"
#include "engine/scene/Scene.h"

namespace Platform::Ad {
namespace {

constexpr const char* Library = "com.quillon.orvik.adsdk.AdSdkBridge";
constexpr const char* RewardPlacement = "common_rewardAd";

// Hears from the library how an ad goes.
class AdRewardListener : public Engine::Component, public ::Device::Receiver {
public:
    void On(const char* method, std::function<void()> call) {
        Takes(method, [call = std::move(call)](const std::string&) { call(); });
    }
};

}  // namespace

void AdMgr::Init() {
    Engine::Node* node = Engine::Node::Create("AdRewardListener");
    Engine::Scene::KeepOnLoad(*node);
    auto* listener = node->Add<AdRewardListener>();
    listener->On("OnADLoaded", [this] { isRewardReady_ = true; });
    listener->On("OnADShow", [this] { Tell(AdShowType::Show); });
    listener->On("OnRewardedVideoCompleted", [this] { Tell(AdShowType::Complete); });
    listener->On("OnADClose", [this] { Tell(AdShowType::Close); });
    ::Device::Call(Library, "setADListener", RewardPlacement, node->Name());
    ::Device::Call(Library, "load", RewardPlacement);
}

void AdMgr::ShowReward(std::string_view position, const Callback& callback) {
    if (!isRewardReady_) return callback(AdShowType::NotReady);
    ShowRewardDirect(position, callback);
}

void AdMgr::ShowRewardDirect(std::string_view position, const Callback& callback) {
    callback(AdShowType::BeforeShow);
    onReward_ = callback;
    ::Device::Call(Library, "show", RewardPlacement, position, GetShowId(position));
}

void AdMgr::Tell(AdShowType what) {
    if (auto call = onReward_) call(what);
}

}  // namespace Platform::Ad

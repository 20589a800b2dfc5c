#include "platform/ad/AdMgr.h"

#include "analytics/AnalyzeDataManager.h"
#include "analytics/AnalyzeMgr.h"
#include "core/config/CommonTable.h"
#include "core/start/EnvDataManager.h"
#include "core/utils/Guid.h"
#include "device/Calls.h"
#include "device/Listener.h"
#include "engine/time/Clock.h"
#include "platform/PlatformDefine.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/level/LevelDataManager.h"
#include "ui/framework/UIManager.h"

namespace Platform::Ad {

using Data::Currency::CurrencyDataManager;

namespace {

constexpr const char* Library = "com.quillon.orvik.adsdk.AdSdkBridge";

}  // namespace

// There is no placement before the library has started.
void AdMgr::Create(Engine::DateTime installTime) {
    Singleton::Create();
    constexpr const char* Receiver = "EventCallback_Listener";
    ::Device::Listener::Create(Receiver).On("OnInitSuccess", [](const std::string&) {
        Instance()->isStarted_ = true;
        Instance()->Reload();
    });
    ::Device::PhoneObject& settings = ::Device::Calls::Class("com.quillon.orvik.adsdk.AdSdkBridgeSettings");
    settings.Call("setProductionId", PlatformDefine::ProductionId);
    settings.Call("setInstallTime", installTime.UnixMs());
    settings.Call("setInitListenerCallback", Receiver);
    ::Device::Call(Library, "init");
}

void AdMgr::Reload() {
    if (!isStarted_) return;
    if (!reward_.isSetUp) SetUp(reward_);
    if (!CurrencyDataManager::Instance()) return;  // the game asks again when it knows the player
    // Who plays for the first time, or has paid, sees no ad that wasn't asked for.
    bool isSpared = CurrencyDataManager::Instance()->CheckRemoveAdRights() || Data::EnvDataManager::Instance()->IsFirstSession();
    if (!inter_.isSetUp && !isSpared) SetUp(inter_);
}

void AdMgr::SetUp(Placement& placement) {
    placement.isSetUp = true;
    auto tell = [this, &placement](AdShowType what) {
        return [this, &placement, what](const std::string&) {
            if (&placement == &inter_) OnInter(what);
            if (auto call = placement.onShow) call(what);
        };
    };
    std::string receiver = std::string("EventCallback_") + placement.id;
    ::Device::Listener::Create(receiver)
        .On("OnADLoaded", [&placement](const std::string&) { placement.isReady = true; })
        .On("OnADShow", tell(AdShowType::Show))
        .On("OnRewardedVideoCompleted", tell(AdShowType::Complete))
        .On("OnADClose", tell(AdShowType::Close));
    ::Device::Call(Library, "setADListener", placement.id, receiver);
    ::Device::Call(Library, "load", placement.id);
}

void AdMgr::Show(Placement& placement, std::string_view position, const Callback& callback) {
    auto show = [this, &placement, position = std::string(position), callback] {
        if (!placement.isSetUp) return;
        if (callback) callback(AdShowType::BeforeShow);
        placement.onShow = callback;
        ::Device::Call(Library, "show", placement.id, position, GetShowId(position));
        showIds_.erase(position);
    };
    auto* pages = UI::UIManager::Instance();
    if (!pages || !pages->OpenPage(UI::UIType::PreloadAd, {UI::Action(show)})) show();
}

// --- asked for by the player

void AdMgr::ShowReward(std::string_view position, const Callback& callback) {
    if (!IsRewardAllowed) return;
    if (!reward_.isReady) return callback(AdShowType::NotReady);
    Show(reward_, position, callback);
}

void AdMgr::ShowRewardDirect(std::string_view position, const Callback& callback) {
    if (IsRewardAllowed) Show(reward_, position, callback);
}

// --- between two screens

AdState AdMgr::IsInterShow() const {
    constexpr double Minute = 60;
    constexpr int FreeLevels = 5;
    if (!IsInterAllowed) return AdState::NotAllowed;
    const auto* common = Config::ConfCommon::Get(0);
    if (common && Engine::Clock::RealTime() - lastInterTime_ < Minute * common->IntervalAdsCd) return AdState::HasCooldown;
    bool isSpared = CurrencyDataManager::Instance()->CheckRemoveAdRights() || Data::EnvDataManager::Instance()->IsFirstSession();
    bool isDue = !isSpared && Data::Level::LevelDataManager::Instance()->NextLevelId() > FreeLevels;
    return isDue ? AdState::Success : AdState::Logic;
}

AdState AdMgr::TryShowInter(std::string_view position, const Callback& callback) {
    AdState state = IsInterShow();
    if (state != AdState::Success) return state;
    RefreshShowId(position);
    using Analyze::AdShowTiming;
    Analyze::AnalyzeMgr::SendAdShowTimingEvent(AdShowTiming::PlacementEnum::PlacementGameInterstitial,
                                               AdShowTiming::PlacementTypeEnum::PlacementTypeInterstitial, std::string(position),
                                               GetShowId(position));
    if (inter_.isReady) Show(inter_, position, callback);
    else if (callback) callback(AdShowType::NotReady);
    return state;
}

void AdMgr::OnInter(AdShowType what) {
    if (what == AdShowType::Close) lastInterTime_ = Engine::Clock::RealTime();
    if (what != AdShowType::Show) return;
    Data::Analyze::AnalyzeDataManager::Instance()->AddTotalInter(1);
    Data::Level::LevelDataManager::Instance()->AddInterCountFor100(1);
}

// --- ids for reports

void AdMgr::RefreshShowId(std::string_view position) { showIds_[std::string(position)] = Utils::NewGuid(); }

std::string AdMgr::GetShowId(std::string_view position) const {
    auto id = showIds_.find(position);
    return id == showIds_.end() ? "invalid_show_id" : id->second;
}

}  // namespace Platform::Ad

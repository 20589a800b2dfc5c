#include "platform/ad/AdMgr.h"

#include "analytics/AnalyzeMgr.h"
#include "core/config/CommonTable.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "engine/base/Log.h"
#include "engine/motion/Tween.h"
#include "engine/time/Clock.h"
#include "platform/PlatformDefine.h"
#include "platform/abtest/AbTestMgr.h"
#include "platform/ad/ZandorAd.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/days/EnvDataManager.h"
#include "progress/level/LevelDataManager.h"
#include "progress/record/AnalyzeDataManager.h"
#include "ui/framework/UIManager.h"

namespace Platform::Ad {

using AbTest::AbTestMgr;
using ADSDKv3::AdError;
using ADSDKv3::ZandorAd;
using Analyze::AnalyzeMgr;
using Data::EnvDataManager;
using Data::Currency::CurrencyDataManager;

namespace {

constexpr int FreeOfBanners = 10, FreeOfInters = 5;  // levels
constexpr float Patience = 8;                        // seconds until an ad must have begun, of which the loading page takes three

bool HasRemoveRight() { return CurrencyDataManager::Instance()->CheckRemoveAdRights(); }
bool IsFirstSession() { return EnvDataManager::Instance()->IsFirstSession(); }
int NextLevel() { return Data::Level::LevelDataManager::Instance()->NextLevelId(); }

// Nothing else may begin while an ad is on its way: it would appear over it.
void HoldInput(bool isHeld) {
    auto* pages = UI::UIManager::Instance();
    if (!pages) return;
    if (isHeld) pages->AddForbidInputReason(UI::ForbidInputReason::Normal);
    else pages->RemoveForbidInputReason(UI::ForbidInputReason::Normal);
}

}  // namespace

// --- set-up

void AdMgr::Create(Engine::DateTime installTime) {
    Singleton::Create();
    auto text = [](const std::optional<std::string>& value) { return value.value_or(""); };
    const AnalyzeMgr::AfData& source = AnalyzeMgr::GetAfData();
    ZandorAd::Init({
        .ProductionId = PlatformDefine::ProductionId,
        .Uuid = AnalyzeMgr::GetUuid(),
        .CampaignId = text(source.CampaignId),
        .MediaSource = text(source.MediaSource),
        .AfStatus = text(source.AfStatus),
        .InstallTime = installTime,
        .OnInitSuccess =
            [] {
                Instance()->isStarted_ = true;
                Instance()->Reload();
            },
        .OnInitError =
            [](const AdError& error) {
                Instance()->isStarted_ = true;  // the game may still try
                Log::D::Error("[AdMgr] Init failed, error: {0}", error.Text());
            },
        .SendEvent = AnalyzeMgr::SendEventCheckZqt,
        .SetEventProperty = AnalyzeMgr::SetEventProperty,
    });
    AnalyzeMgr::GetAfDataAsync([text](const AnalyzeMgr::AfData& data) {
        ZandorAd::RequestForCampaign(text(data.MediaSource), text(data.CampaignId), text(data.AfStatus));
    });
}

// There is no placement before the library has started. Who the player is, the game knows later still, and asks again.
void AdMgr::Reload() {
    if (!isStarted_) return;
    if (CurrencyDataManager::Instance()) {
        if (!banner_.isSetUp && !HasRemoveRight()) {
            constexpr int Height = 60;
            ZandorAd::SetBannerSize(banner_.id, Height);
            ZandorAd::Load(banner_.id);
            banner_.isSetUp = true;
        }
        if (!inter_.isSetUp && LogicInterInit()) SetUp(inter_);
    }
    if (!reward_.isSetUp) SetUp(reward_);
}

void AdMgr::SetUp(Placement& placement) {
    ZandorAd::SetADListener(placement.id,
                            {
                                .OnError = [&](const std::string&, const AdError& error) { OnError(placement, error); },
                                .OnADShow = [&](const std::string&) { OnShow(placement); },
                                .OnADClose = [&](const std::string&) { OnClose(placement); },
                                .OnRewardedVideoCompleted = [&](const std::string&) { OnComplete(placement); },
                            });
    ZandorAd::Load(placement.id);
    placement.isSetUp = true;
}

void AdMgr::SetInterTest(bool isTested) { isInterTest_ = isTested && AbTestMgr::IsNewUserAdInterstitialEnabled(); }

// --- one ad, from the question to its end

void AdMgr::Ask(const Placement& placement, std::string_view position, const Callback& callback, bool isSure) {
    if (IsOnItsWay()) return;
    request_ = std::make_shared<Request>(Request{placement, std::string(position), callback});
    if (!placement.isSetUp) return End(AdShowType::NotReady);
    HoldInput(true);
    std::weak_ptr<Request> asked = request_;
    Engine::Timer(Patience, [this, asked] {
        if (auto request = asked.lock(); request && !request->isShown) Fail(ADSDKv3::AdErrors::Timeout);
    });
    if (isSure) return OpenLoadingPage(request_);
    ZandorAd::IsReady(placement.id, request_->position, GetShowId(position), [this, asked](bool isReady) {
        auto request = asked.lock();
        if (!request) return;
        if (isReady) OpenLoadingPage(request);
        else End(AdShowType::NotReady);
    });
}

void AdMgr::OpenLoadingPage(const RequestRef& request) {
    UI::Action play = [this, asked = std::weak_ptr(request)] {
        if (auto request = asked.lock()) Play(request);
    };
    auto* pages = UI::UIManager::Instance();
    if (!pages || !pages->OpenPage(UI::UIType::PreloadAd, {play})) play();
}

void AdMgr::Play(const RequestRef& request) {
    try {
        Tell(AdShowType::BeforeShow);
    } catch (...) {  // nobody waits for this ad any more
        request_ = nullptr;
        HoldInput(false);
        throw;
    }
    if (request != request_) return;
    request->isPlaying = true;
    ZandorAd::Show(request->placement.id, request->position, GetShowId(request->position));
    showIds_.erase(request->position);
}

void AdMgr::Tell(AdShowType what) {
    if (RequestRef request = request_; request && request->callback) request->callback(what);
}

void AdMgr::End(AdShowType how) {
    HoldInput(false);
    RequestRef request = std::exchange(request_, {});
    if (request && request->callback) request->callback(how);
}

// What the library says of an ad that comes too late must not end another one.
bool AdMgr::IsPlaying(const Placement& placement) const {
    return request_ && request_->isPlaying && &request_->placement == &placement;
}

void AdMgr::OnShow(const Placement& placement) {
    bool isInter = &placement == &inter_;
    if (isInter) {
        Data::Analyze::AnalyzeDataManager::Instance()->AddTotalInter(1);
        Data::Level::LevelDataManager::Instance()->AddInterCountFor100(1);
    }
    if (!IsPlaying(placement)) return;
    HoldInput(false);
    request_->isShown = true;
    request_->isServed = isInter;
    Tell(AdShowType::Show);
}

void AdMgr::OnComplete(const Placement& placement) {
    if (!IsPlaying(placement)) return;
    request_->isServed = true;
    Tell(AdShowType::Complete);
}

void AdMgr::OnClose(const Placement& placement) {
    if (&placement == &inter_) lastInterTime_ = Engine::Clock::RealTime();
    if (IsPlaying(placement)) End(AdShowType::Close);
}

// The library also reports what goes wrong while it loads the next ad.
void AdMgr::OnError(const Placement& placement, const AdError& error) {
    if (IsPlaying(placement)) Fail(error);
}

void AdMgr::Fail(const AdError& error) {
    Engine::LogInfo("[AdMgr] {} at {} failed, error: {}", request_->placement.id, request_->position, error.Text());
    if (request_->isServed) OnClose(request_->placement);
    else End(AdShowType::NotReady);
}

// --- asked for by the player

void AdMgr::ShowReward(std::string_view position, const Callback& callback) {
    if (isRewardAllowed_) Ask(reward_, position, callback, false);
}

void AdMgr::ShowRewardDirect(std::string_view position, const Callback& callback) {
    if (isRewardAllowed_) Ask(reward_, position, callback, true);
}

// --- between two screens

// Who plays for the first time, or has paid, sees no ad that wasn't asked for.
bool AdMgr::LogicInterInit() const {
    if (HasRemoveRight()) return false;
    std::int64_t test = AbTestMgr::Instance()->Values.new_user_ad_interstitial;
    return (isInterTest_ && test != 0 && test != 3) || !IsFirstSession();
}

bool AdMgr::IsLogicInterShow() const {
    if (HasRemoveRight()) return false;
    if (!isInterTest_) return !IsFirstSession() && NextLevel() > FreeOfInters;
    const auto& values = AbTestMgr::Instance()->Values;
    std::int64_t level = IsFirstSession() ? values.first_session_level : values.unfirst_session_level;
    return level != 0 && level < NextLevel();
}

double AdMgr::GetInterCooldown() const {
    constexpr double Minute = 60;
    const auto& values = AbTestMgr::Instance()->Values;
    auto tested = static_cast<double>(IsFirstSession() ? values.first_session_cd : values.unfirst_session_cd);
    const auto* common = Config::ConfCommon::Get(0);
    return (isInterTest_ ? tested : Minute) * (common ? common->IntervalAdsCd : 1);
}

AdState AdMgr::IsInterShow() const {
    if (!isInterAllowed_) return AdState::NotAllowed;
    if (GetInterCooldown() > Engine::Clock::RealTime() - lastInterTime_) return AdState::HasCooldown;
    return IsLogicInterShow() ? AdState::Success : AdState::Logic;
}

AdState AdMgr::TryShowInter(std::string_view position, const Callback& callback) {
    AdState state = IsInterShow();
    if (state != AdState::Success) return state;
    if (IsOnItsWay()) return AdState::NotAllowed;
    RefreshShowId(position);
    using Analyze::AdShowTiming;
    AnalyzeMgr::SendAdShowTimingEvent(AdShowTiming::PlacementEnum::PlacementGameInterstitial,
                                      AdShowTiming::PlacementTypeEnum::PlacementTypeInterstitial, std::string(position),
                                      GetShowId(position));
    Ask(inter_, position, callback, false);
    return state;
}

// --- the banner

bool AdMgr::IsLogicBannerShow() const { return !HasRemoveRight() && NextLevel() > FreeOfBanners; }

void AdMgr::SetBannerAllowed(bool isAllowed) {
    isBannerAllowed_ = isAllowed;
    if (BannerHeight() > 0) ShowBanner();
    else HideBanner();
}

void AdMgr::ShowRights() {
    bool isFree = HasRemoveRight();
    Message::Messager::Dispatch(Message::MessageCmd::GetRemoveAdRights, !isFree);
    isFree ? HideBanner() : ShowBanner();
}

void AdMgr::ShowBanner() {
    if (BannerHeight() <= 0) return;
    ZandorAd::ShowBannerAD(banner_.id, banner_.id, ADSDKv3::BannerPosition::Bottom, 0, true, "");
}

void AdMgr::HideBanner() {
    if (banner_.isSetUp) ZandorAd::HideBanner(banner_.id);
}

float AdMgr::BannerHeight() const {
    bool isShown = banner_.isSetUp && isBannerAllowed_ && IsLogicBannerShow();
    return isShown ? ZandorAd::GetBannerSizePixel(banner_.id) : 0;
}

// --- ids for reports

void AdMgr::RefreshShowId(std::string_view position) { showIds_[std::string(position)] = ZandorAd::CreateAdShowId(); }

std::string AdMgr::GetShowId(std::string_view position) const {
    auto id = showIds_.find(position);
    return id == showIds_.end() ? "invalid_show_id" : id->second;
}

}  // namespace Platform::Ad

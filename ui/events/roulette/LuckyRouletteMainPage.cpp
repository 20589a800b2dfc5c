/*
 * Runs the page on which the player spins the lucky roulette. A tap on the spin button goes to the
 * handler; one message then tells the prize and sets the wheel running, and another brings the
 * reward, which is held back until the wheel has come to rest. After the reward the wheel turns
 * slowly again and the count is renewed, and the page closes itself if no spin can follow. Both
 * buttons answer just while the wheel waits.
 */
#include "ui/events/roulette/LuckyRouletteMainPage.h"

#include <fmt/format.h>

#include <algorithm>

#include "analytics/AnalyzeMgr.h"
#include "events/album/DreamAlbumViewManager.h"
#include "events/roulette/LuckyRouletteDataMgr.h"
#include "events/roulette/LuckyRouletteHandler.h"
#include "platform/ad/AdMgr.h"
#include "progress/reward/ShowReward.h"
#include "ui/bindings/LuckyRouletteMainUI.h"
#include "ui/effects/PfxManager.h"
#include "ui/events/roulette/RouletteWheel.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"

namespace UI::LuckyRoulette {

using namespace Platform::Analyze;
using Data::LuckyRoulette::LuckyRouletteDataMgr;
using Message::MessageCmd;
using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxInfoFactory;

namespace {
LuckyRouletteDataMgr& Roulette() { return *LuckyRouletteDataMgr::Instance(); }
}  // namespace

void LuckyRouletteMainPage::Init() {
    ui_ = Get<LuckyRouletteMainUI>();
    wheel_ = ui_->WheelGo->Get<RouletteWheel>();
    ui_->TitleText->Lang("868");
    ui_->FreeTextText->Lang("869");
    ui_->WatchAdTextText->Lang("68");
}

void LuckyRouletteMainPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    quit_ = args.Get<Action>(0);
    // This also sets the wheel waiting; until then IsWaiting is false, and neither Spin nor Leave
    // does anything.
    wheel_->Show(Roulette().GetCurrentRouletteItems());
    ShowSpins();
}

void LuckyRouletteMainPage::InAnimComplete() {
    GamePage::InAnimComplete();
    // Made after the opening animation, because the finger's place is worked out once from where
    // the button stands now.
    finger_ =
        PfxInfoFactory::Pop(PfxType::GuideFlowerPress, ui_->SpinBtnGo->Position() + Engine::Vec3{1, 0, 0}, {.IsLoop = true});
    PfxManager::Instance()->ShowEffect(finger_);
}

void LuckyRouletteMainPage::AddEvent() {
    events_.Click(ui_->SpinBtnBtn, [this] { Spin(); });
    events_.Click(ui_->CloseBtn, [this] { Leave(); });
    events_.Hear(MessageCmd::TrueSpinRoulette, [this](int prize) { wheel_->SpinTo(prize); });
    events_.Hear(MessageCmd::ShowLuckyRouletteReward, this, &LuckyRouletteMainPage::ShowReward);
    Roulette().IsInSight = true;
}

void LuckyRouletteMainPage::RemoveEvent() {
    Roulette().IsInSight = false;
    events_.Release();
}

void LuckyRouletteMainPage::Clear() {
    GamePage::Clear();
    PfxManager::Instance()->BreakEffect(std::exchange(finger_, {}));  // it points at nothing of the next page
    // Emptied before the call, so what follows runs once even if it leads back here.
    if (auto quit = std::exchange(quit_, {})) quit();
}

void LuckyRouletteMainPage::RemoveFinger() {
    if (finger_) PfxManager::Instance()->RemoveEffect(std::exchange(finger_, {}));
}

void LuckyRouletteMainPage::ShowSpins() {
    int all = Roulette().MaxSpinTimes, left = all - Roulette().CurrentSpinTimes;
    // With 3 spins in all and 1 used this reads (2/3).
    ui_->MsgCountText->SetText(fmt::format("({}/{})", left, all));
    // After the last spin the button keeps its look, and no ad is reported.
    if (left <= 0) return;
    bool isFree = Roulette().IsFree();
    ui_->FreeGo->SetActive(isFree);
    ui_->WatchAdGo->SetActive(!isFree);
    if (isFree) return;
    auto& ads = *Platform::Ad::AdMgr::Instance();
    // Renewed first, as the event below sends this id.
    ads.RefreshShowId("spin");
    AnalyzeMgr::SendAdShowTimingEvent(AdShowTiming::PlacementEnum::PlacementCommonRewardAd,
                                      AdShowTiming::PlacementTypeEnum::PlacementTypeReward,
                                      AdShowTiming::PositionEnum::PositionSpin, ads.GetShowId("spin"));
}

void LuckyRouletteMainPage::Spin() {
    if (!wheel_->IsWaiting()) return;
    RemoveFinger();
    // The wheel doesn't start here, but when TrueSpinRoulette brings the prize.
    Handler::LuckyRouletteHandler::TrySpinRoulette();
}

void LuckyRouletteMainPage::Leave() {
    if (!wheel_->IsWaiting()) return;
    RemoveFinger();
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNameCloseBtn, BtnClick::SourceEnum::SourceRouletteDlg,
                             BtnClick::TimingEnum::TimingVoid);
    Handler::LuckyRouletteHandler::OpenRouletteDone();
    UIManager::Instance()->ClosePage(UIType);
}

// --- The prize. It is the player's already; the wheel must come to rest before it is shown.

void LuckyRouletteMainPage::ShowReward(CommonReward::RewardRef reward, CommonReward::ChestKelvorType look) {
    constexpr float Rest = 0.5f, ToCounter = 0.5f;
    auto show = [=, this] {
        auto isPack = [](const auto& item) { return CommonReward::CommonRewardDefine::IsCardItem(item.Id); };
        // all_of is also true of an empty list, so there must be drawn cards as well.
        bool isOnlyCards = std::ranges::all_of(reward->Items(), isPack) && !reward->DrawCardResults.empty();
        // The reward may outlast the page; the handle is empty then, and nothing is called.
        auto after = [page = Engine::Handle<LuckyRouletteMainPage>(this)] {
            if (page) page->AfterReward();
        };
        if (isOnlyCards) return Logic::DreamAlbum::DreamAlbumViewManager::Instance()->ShowCollectedCard(0, after);
        CommonReward::ShowReward({.Reward = reward, .Type = look, .CallBack = after, .Delay = ToCounter, .ForceFloat = true});
    };
    // 0.6 s of speeding up, 3 s of slowing down and 0.5 s of rest: the reward comes 4.1 s after
    // its message.
    Engine::Timer(RouletteWheel::SpeedUpTime + RouletteWheel::SlowDownTime + Rest, show).SetOwner(GetNode());
}

void LuckyRouletteMainPage::AfterReward() {
    // Ends the wheel's Stop state; without it IsWaiting would stay false and both buttons dead.
    wheel_->Loop();
    ShowSpins();
    if (!Roulette().CanSpin()) UIManager::Instance()->ClosePage(UIType);
}

}  // namespace UI::LuckyRoulette

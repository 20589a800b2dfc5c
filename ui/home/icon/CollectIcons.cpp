/*
 * Draws the bars of three event icons and turns a tap on one into the page that its event calls
 * for. Flower and mine keep the amount last drawn and take up the stored one in Show() while their
 * drop counter is zero; the jigsaw keeps none and subtracts the new pieces from those in hand. The
 * progress messages heard in AddEvent() then move the bars on. Two free functions stand beside the
 * icons: one brings up a reward chest after a pause, the other sends coins to the map's counter.
 */
#include "ui/home/icon/CollectIcons.h"

#include <algorithm>
#include <string>

#include "analytics/AnalyzeMgr.h"
#include "core/config/EventTables.h"
#include "core/config/ItemIds.h"
#include "core/delay/DelayViewManager.h"
#include "events/activity/LiveEvent.h"
#include "events/flower/FortuneFlowerHandler.h"
#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "events/miner/DreamMinerHandler.h"
#include "guide/GuideManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/reward/ShowReward.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/framework/UIManager.h"

using Data::DreamMiner::DreamMinerDataManager;
using Data::FortuneFlower::FortuneFlowerDataManager;
using Data::JigsawPuzzle::JigsawPuzzleDataMgr;
using Delay::DelayViewManager;
using Handler::DreamMinerHandler;
using Handler::FortuneFlowerHandler;
using Message::MessageCmd;
using UI::CommonReward::ChestKelvorType;
using UI::CommonReward::RewardRef;
using namespace Platform::Analyze;

namespace UI::GameLevel {
namespace {

void ReportClick(BtnClick::BtnNameEnum button) {
    AnalyzeMgr::SendBtnClick(button, BtnClick::SourceEnum::SourceMainScr, BtnClick::TimingEnum::TimingVoid);
}

void ReportDialog(DlgShow::DlgNameEnum dialog, DlgShow::SourceEnum source) {
    AnalyzeMgr::SendDlgShow(dialog, source, DlgShow::TimingEnum::TimingAuto);
}

// Who has not joined a running event sees its start page first.
void Enter(Data::Activity::ActivityType type, DlgShow::SourceEnum source) {
    if (!Data::Activity::ActivityDataManager::Instance()->GetSimpleActivity(type)) return;  // it has gone, and its icon follows
    const auto& event = *Data::Activity::FindLiveEvent(type);
    // The capture binds to the event's own entry and not to a local of Enter(), so the start page
    // may call this after Enter() has returned, as long as that entry lives.
    auto open = [&event] { event.Open(DlgShow::TimingEnum::TimingClick); };
    bool isRunning = Data::Activity::ActivityDataManager::Instance()->IsState(type, Data::Activity::ActivityState::Opening);
    // An event in a state other than Opening skips the start page even for a player who has not
    // joined, since there is nothing left to join.
    if (!isRunning || event.IsJoined()) return open();
    if (event.InvitedReport) ReportDialog(*event.InvitedReport, source);
    UIManager::Instance()->OpenPage(event.StartPage, event.StartArgs(open, {}));
}

}  // namespace

// The lambda holds its own copies of the arguments, because it runs half a second after this call
// has returned. The pause comes before the report as well, so the dialog is reported when it
// appears.
void OpenChest(RewardRef reward, ChestKelvorType chest, std::function<void()> then) {
    constexpr float Before = 0.5f, AfterTap = 2;
    DelayViewManager::Instance()->Delay(Before, [=] {
        ReportDialog(DlgShow::DlgNameEnum::DlgNameRewardDlg, DlgShow::SourceEnum::SourceMainScr);
        CommonReward::ShowReward({.Reward = reward, .Type = chest, .CallBack = then, .Delay = AfterTap});
    });
}

// --- The flower

void GameLevelFlowerIcon::OnInit() { lastProgress_ = Event() ? FortuneFlowerDataManager::Instance()->Progress() : 0; }

void GameLevelFlowerIcon::Show() {
    EventIcon::Show();
    const auto& flower = *FortuneFlowerDataManager::Instance();
    if (flower.FlyDropNum == 0) lastProgress_ = flower.Progress();
    bool isGolden = flower.IsCoinMax();
    ShowLook(isGolden);
    redDot_->SetActive(isGolden || IsState(ActivityState::WaitGuideEnd));
    Draw(static_cast<float>(lastProgress_), static_cast<float>(FortuneFlowerHandler::GetMaxTargetLevel()));
    FortuneFlowerHandler::SetFlagCanFly();
}

void GameLevelFlowerIcon::ShowLook(bool isGolden) {
    growing_->SetActive(!isGolden);
    golden_->SetActive(isGolden);
}

void GameLevelFlowerIcon::AddEvent() {
    EventIcon::AddEvent();
    events_.Hear(MessageCmd::PlayFlowerProgressAnim, [this](int count) {
        // The new amount is stored before the bar has moved, so a Show() in the middle of the
        // animation already draws the final state.
        lastProgress_ = FortuneFlowerDataManager::Instance()->Progress();
        PlayGet();
        // With a progress of 10 and a count of 3, the bar is set back to 7 and runs to 10.
        Fill(static_cast<float>(lastProgress_ - count), static_cast<float>(lastProgress_),
             static_cast<float>(FortuneFlowerHandler::GetMaxTargetLevel()));
    });
    events_.Hear(MessageCmd::FortuneFlowerCoinMax, [this] { ShowLook(true); });
}

// The map waits until they have arrived.
void FlyFlowerCoins(int coins, Engine::Vec3 start, std::function<void()> then) {
    using Logic::Guide::GuideForbidGameLevelReason;
    using Logic::Guide::GuideManager;
    // Without coins the wait is zero, yet the call still goes through the same delay, so the
    // reason below is set and removed in either case.
    float seconds = 0;
    if (coins > 0) {
        Engine::Node* counter = UIManager::Instance()->QueryTransform("GameLevelCoinPos");
        // If no counter is registered under that name, the coins fly to a default position
        // instead; the flight time still governs the wait.
        Engine::Vec3 end = counter ? counter->Position() : Engine::Vec3();
        seconds = Logic::FlyPfx::FlyPfxManager::Instance()->FlyCoinPfx(start, end, coins);
    }
    // Set before the wait and removed by the same reason just before the callback, which therefore
    // finds this reason lifted. An early return between the two would leave it in force.
    GuideManager::Instance()->AddForbidGameLevel(GuideForbidGameLevelReason::FortuneFlower);
    DelayViewManager::Instance()->Delay(seconds, [then = std::move(then)] {
        GuideManager::Instance()->RemoveForbidGameLevel(GuideForbidGameLevelReason::FortuneFlower);
        if (then) then();
    });
}

void GameLevelFlowerIcon::OnClickBtn() {
    ReportClick(BtnClick::BtnNameEnum::BtnNameFlowerIcon);
    Enter(ActivityType::FortuneFlower, DlgShow::SourceEnum::SourceMainStageDlg);
}

// --- The mine

void GameLevelDreamMinerIcon::OnInit() { fuel_ = Event() ? DreamMinerDataManager::Instance()->Fuel() : 0; }

void GameLevelDreamMinerIcon::Show() {
    EventIcon::Show();
    redDot_->SetActive(IsTimeOver());
    const auto& miner = *DreamMinerDataManager::Instance();
    if (miner.CanFlyStarCount == 0) fuel_ = miner.Fuel();
    ShowFuel();
    if (miner.FlyCoin > 0) DreamMinerHandler::RefreshFlyCoin();
}

void GameLevelDreamMinerIcon::ShowFuel() {
    int most = DreamMinerDataManager::FuelMax();
    Draw(static_cast<float>(fuel_), static_cast<float>(most));
    // Whole-number division rounds down, so a tank that is nearly full does not claim 100%: 199 of
    // 200 gives 99. The full tank gets a text of its own.
    if (fuel_ < most) fuelText_->SetText(std::to_string(fuel_ * 100 / most) + "%");
    else fuelText_->Lang("3497");
    light_->SetActive(fuel_ == most);
}

// Moves the tank on by what has arrived. A tank already drawn as full has nothing to animate, so
// just its light is put on.
void GameLevelDreamMinerIcon::AddFuel(int count) {
    int most = DreamMinerDataManager::FuelMax();
    if (fuel_ == most) return light_->SetActive(true);
    float before = static_cast<float>(fuel_);
    // Fuel beyond the maximum is cut off: at 8 of 10, a count of 5 fills the bar from 8 to 10.
    fuel_ = std::min(fuel_ + count, most);
    // The light stays off while the bar moves; ShowFuel() at the end of the animation sets it, and
    // the text, from the new amount.
    light_->SetActive(false);
    Fill(before, static_cast<float>(fuel_), static_cast<float>(most), [this] { ShowFuel(); });
}

void GameLevelDreamMinerIcon::AddEvent() {
    EventIcon::AddEvent();
    events_.Hear(MessageCmd::PlayDreamMinerProgressAnim, this, &GameLevelDreamMinerIcon::AddFuel);
    // Stores the amount without drawing it; the bar follows at the next ShowFuel() or AddFuel().
    events_.Hear(MessageCmd::SetCurrentFuelOnClose, [this](int fuel) { fuel_ = fuel; });
}

void GameLevelDreamMinerIcon::OnClickBtn() {
    ReportClick(BtnClick::BtnNameEnum::BtnNameMinerIcon);
    Enter(ActivityType::DreamMiner, DlgShow::SourceEnum::SourceMainScr);
}

// --- The jigsaw

namespace {

constexpr float FullBar = 5;  // pieces

int PiecesInHand() { return Data::Currency::CurrencyDataManager::Instance()->GetCurrency(Config::Items::JigsawPiece); }

}  // namespace

void GameLevelJigsawIcon::Show() {
    EventIcon::Show();
    auto& jigsaw = *JigsawPuzzleDataMgr::Instance();
    // Pieces not yet shown are held back: with 4 in hand of which 1 is new, the bar stands at 3 of
    // 5 until the progress message.
    int shown = PiecesInHand() - jigsaw.NewPiecesNum;
    bool isComplete = !jigsaw.IsGetReward() && jigsaw.IsCanCollectFinish(PiecesInHand());
    // Once the reward is taken, the pieces in hand no longer matter and the bar is drawn full as 1
    // of 1.
    if (jigsaw.IsGetReward()) Draw(1, 1);
    else Draw(static_cast<float>(shown), FullBar);
    redDot_->SetActive(IsState(ActivityState::WaitGuideEnd) || isComplete || static_cast<float>(shown) >= FullBar);
}

void GameLevelJigsawIcon::AddEvent() {
    EventIcon::AddEvent();
    events_.Hear(MessageCmd::PlayJigsawProgressAnim, [this](int /*count*/) {
        PlayGet();
        // The count in the message is not needed, because the bar runs from where it stands to the
        // pieces now in hand.
        MoveBar(static_cast<float>(PiecesInHand()), FullBar);
    });
}

void GameLevelJigsawIcon::OnClickBtn() {
    ReportClick(BtnClick::BtnNameEnum::BtnNameJigsawIcon);
    Enter(ActivityType::JigsawPuzzle, DlgShow::SourceEnum::SourceMainStageDlg);
}

}  // namespace UI::GameLevel

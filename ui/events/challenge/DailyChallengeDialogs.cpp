/*
 * Runs two dialogs of the daily challenge: one that invites to a level and one that pays out after
 * a win. The invitation picks and unlocks a day before it asks PlayHandler to start, and a refused
 * start ends the same way as closing. The win dialog shows the coins, and its button lets them fly
 * before a routine hands the big coin to the board view, opens home and closes the page. In both,
 * a flag that Prepare resets lets the first answer count and drops later clicks.
 */
#include "ui/events/challenge/DailyChallengeDialogs.h"

#include <fmt/format.h>

#include <utility>

#include "analytics/AnalyzeMgr.h"
#include "core/sound/SoundManager.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/motion/ClipPlayer.h"
#include "events/challenge/DailyChallengeDataManager.h"
#include "guide/GuideManager.h"
#include "play/level/ResultPage.h"
#include "play/view/PlayViewManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/DailyChallengeHandler.h"
#include "progress/handler/PlayHandler.h"
#include "ui/bindings/DailyChallengeEnterUI.h"
#include "ui/bindings/DailyChallengeVictoryUI.h"
#include "ui/effects/FlyPfxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/label/LangText.h"
#include "ui/home/CoinItem.h"
#include "ui/level/Notch.h"

namespace UI::DailyChallenge {

using Data::DailyChallenge::BackToDc;
using Data::DailyChallenge::DailyChallengeDataDefine;
using Data::DailyChallenge::DailyChallengeDataManager;
using Handler::DailyChallengeHandler;
using Logic::FlyPfx::FlyPage;
using Logic::FlyPfx::FlyPfxManager;
using Logic::FlyPfx::FlyPos;
using Logic::Play::PlayViewManager;
using Message::MessageCmd;
using Message::Messager;
using namespace Platform::Analyze;

// --- The invitation

void DailyChallengeEnterPage::Init() {
    ui_ = Get<DailyChallengeEnterUI>();
    ui_->TitleText->Lang("367");
    ui_->DailyTextText->Lang("394");
    ui_->PlayTextText->Lang("19");
}

void DailyChallengeEnterPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::Scale;
    IsRemove = true;
    enterLevelCallBack_ = args.Get<Action>(0);
    quitCallBack_ = args.Get<Action>(1);
    isAnswered_ = false;
}

void DailyChallengeEnterPage::AddEvent() {
    events_.Click(ui_->PlayBtnBtn, [this] { OnClickPlayBtn(); });
    events_.Click(ui_->CloseBtn, [this] { OnClickCloseBtn(); });
}

void DailyChallengeEnterPage::OnClickPlayBtn() {
    if (isAnswered_) return;
    AnalyzeMgr::SendBtnClick(BtnClick::BtnNameEnum::BtnNamePlayBtn, BtnClick::SourceEnum::SourceDcpopDlg,
                             BtnClick::TimingEnum::TimingVoid);
    DailyChallengeHandler::SelectLatestDay();  // now: it may have been open since yesterday
    DailyChallengeHandler::UnlockOneDay();
    // A refused start falls through to OnClickCloseBtn, which works only because isAnswered_ is
    // still false here; set earlier, the dialog would stay open and the quit call would be lost.
    if (!Handler::PlayHandler::OnClickPlayDc(enterLevelCallBack_)) return OnClickCloseBtn();
    isAnswered_ = true;
    // EndWin of the calendar page reads this mark: after a win it then leads back to the map
    // instead of staying on the calendar.
    DailyChallengeHandler::SetIsEnterByDialog(true);
    UIManager::Instance()->ClosePage(UIType);
}

void DailyChallengeEnterPage::OnClickCloseBtn() {
    // Flag and call are both swapped out before use, so a second click, or one raised from inside
    // the call, finds nothing left to do.
    if (std::exchange(isAnswered_, true)) return;
    if (Action call = std::exchange(quitCallBack_, {})) call();
    UIManager::Instance()->ClosePage(UIType);
    Messager::Dispatch(MessageCmd::GameLevelOpenBg);
}

// --- Won

void DailyChallengeVictoryPage::Init() {
    ui_ = Get<DailyChallengeVictoryUI>();
    ui_->TitleText->Lang("371");
    ui_->NextTextText->Lang("11");
    Level::StandBelowNotch(*ui_->CoinItemTrans);
}

void DailyChallengeVictoryPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    Popup = PopupType::OldScale;
    hasQuit_ = false;
    coinNum_ = args.Get(0, 0);
    const auto& calendar = *DailyChallengeDataManager::Instance();
    ui_->CoinItemCoinItem->SetCoinNum(Data::Currency::CurrencyDataManager::Instance()->ViewCoinNum());
    ui_->ScoresTextText->SetText(fmt::format("+{}", coinNum_));
    ui_->ScoresLableText->LangLang("3495", DailyChallengeDataDefine::MonthName(calendar.SelectMonth),
                                   std::to_string(calendar.SelectDay));
    // An earlier showing may have left these hidden: LeaveAfter hides the big coin,
    // OnBtnNextClicked the coin counter when there were no coins, and Clear the stars.
    for (Engine::Node* part : {ui_->BigCoinGo, ui_->CoinItemGo, ui_->EfStarGo}) part->SetActive(true);
    ui_->PanelGroupAnim->Play();
}

void DailyChallengeVictoryPage::Clear() {
    GamePage::Clear();
    ui_->EfStarGo->SetActive(false);
}

void DailyChallengeVictoryPage::AddEvent() {
    events_.Click(ui_->NextBtn, [this] { OnBtnNextClicked(); });
    events_.Hear(MessageCmd::RefreshCoinNumByPlimsel, [this](int num, int more, float time, float delay) {
        ui_->CoinItemCoinItem->RefreshCoinNumByTavrel(num, num + more, delay, time);
        Sound::SoundManager::Instance()->PlaySound(Sound::SoundIndex::FrogThrow);
    });
    FlyPfxManager::Instance()->AddTransform(FlyPos::Coin, FlyPage::DailyChallenge, *ui_->CoinIconGo);
}

void DailyChallengeVictoryPage::RemoveEvent() {
    events_.Release();
    // Must name the same two keys as AddEvent, or the manager would keep a target on a page that
    // has gone.
    FlyPfxManager::Instance()->RemoveTransform(FlyPos::Coin, FlyPage::DailyChallenge);
}

void DailyChallengeVictoryPage::OnBtnNextClicked() {
    if (std::exchange(hasQuit_, true)) return;
    Logic::Guide::GuideManager::Instance()->CheckDailyChallengeMain(BackToDc::LevelWin);
    // With 0 coins nothing flies and flight stays 0, so LeaveAfter goes on without a wait;
    // otherwise it waits as long as FlyCoinPfx says.
    float flight = 0;
    ui_->CoinItemGo->SetActive(coinNum_ > 0);
    if (coinNum_ > 0)
        flight = FlyPfxManager::Instance()->FlyCoinPfx(ui_->CoinGo->Position(), ui_->CoinIconGo->Position(), coinNum_);
    StartRoutine(LeaveAfter(flight));
}

Engine::Routine DailyChallengeVictoryPage::LeaveAfter(float flight) {
    if (flight > 0) co_await Engine::Seconds(flight);
    auto* board = PlayViewManager::Instance();
    board->SkipCoinPfx();
    FlyPfxManager::Instance()->RemoveAllFlyPfx();
    ui_->CoinItemCoinItem->ResetCoinScale();
    // The place is read and the board's effect started there before the page's own coin is hidden,
    // so that the coin does not vanish between the two.
    Engine::Vec3 place = ui_->BigCoinGo->Position();
    board->CreateDcCoinExhibitPfx(place, place, {});
    ui_->BigCoinGo->SetActive(false);
    AnalyzeMgr::SendSrcShow(ScrShow::ScrNameEnum::ScrNameMainScr, ScrShow::SourceEnum::SourceWinDlg);
    Logic::Play::ResultPage::OpenHome();
    UIManager::Instance()->ClosePage(UIType);
}

}  // namespace UI::DailyChallenge

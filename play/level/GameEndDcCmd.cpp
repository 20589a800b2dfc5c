/*
 * Ends a daily challenge game, won or lost. The win ends the game, completes the selected day,
 * pays the coins and reports the gain in one logic step; its view then announces the win and plays
 * the effect, and the victory page follows behind an advertisement. The loss takes its course from
 * FailCmd and supplies the stars and the way home.
 */
#include "play/level/GameEndDcCmd.h"

#include "core/config/ItemIds.h"
#include "core/message/Messager.h"
#include "events/challenge/DailyChallengeDataManager.h"
#include "guide/GuideManager.h"
#include "play/level/Celebration.h"
#include "play/level/GameEndReport.h"
#include "play/level/ResultPage.h"
#include "play/model/GameDataManager.h"
#include "play/view/PlayViewDefine.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/PlayHandler.h"

namespace Logic::Play::PlayCmd {

using namespace Platform::Analyze;
using Data::DailyChallenge::BackToDc;
using Data::DailyChallenge::DailyChallengeDataManager;
using Message::MessageCmd;
using Message::Messager;
using UI::UIManager;
using UI::UIType;

namespace {

constexpr float ViewTime = 0.5f;

}  // namespace

void GameEndDcCmd::OnExecute() {
    auto& purse = *Data::Currency::CurrencyDataManager::Instance();
    // The balance and the collected coins are both read before the game ends and before anything
    // is paid, as the gain is measured against them.
    int oldCoins = purse.CoinNum();
    coins_ = Data::Play::Game::GameDataManager::Instance()->Coins;
    Handler::PlayHandler::DoGameEnd();
    auto& calendar = *DailyChallengeDataManager::Instance();
    calendar.CompleteOneDay(calendar.SelectYear, calendar.SelectMonth, calendar.SelectDay);
    purse.AddCoinNum(coins_);
    // If the purse stops at 1000 and held 990, 30 collected coins give a gain of 10. The reports
    // get the 10, the victory page the 30.
    int gained = purse.CoinNum() - oldCoins;  // a full purse takes fewer
    if (auto* pages = UIManager::Instance()) pages->SetInputActive(false);
    GameEndReport::Send(GameEndReport::Outcome::TypeWin, 0, gained);
    AnalyzeMgr::SendNewItemChangeEvent(NewItemChange::TypeEnum::TypeReward, NewItemChange::TimingEnum::TimingDcGame,
                                       Config::Items::Coins, gained, 0, NewItemChange::SourceEnum::SourceGet,
                                       NewItemChange::EventTypeEnum::EventTypeNone);
    LogicDone();
}

void GameEndDcCmd::OnViewExecute() {
    during_ = ViewTime / View::Play::PlayViewDefine::ViewSpeed;
    ResultPage::ResetCellSize();
    Celebration::Announce();
    Messager::Dispatch(MessageCmd::RefreshDcRedPoint);
    // The command lasts 0.5 s at a view speed of 1 and the effect 2.66 s, so the coins are copied
    // into the step, which must not read them from the command.
    Celebration::ShowWin(0, Celebration::EffectTime, [coins = coins_] {
        UIManager::Instance()->ClosePage(UIType::TopBtn);
        UIManager::Instance()->ClosePage(UIType::DailyPuzzleGamePlay);
        ResultPage::OpenAfterAd(UIType::DailyChallengeVictory, {coins});
    });
}

int GameEndDcFailCmd::Stars() const { return GameEndReport::StarsOfScore(); }

void GameEndDcFailCmd::ShowResult() {
    // FailCmd::Finish calls this once, then closes the play page and gives the input back.
    if (auto* guide = Guide::GuideManager::Instance()) guide->CheckDailyChallengeMain(BackToDc::Fail);
    ResultPage::OpenHome();
}

}  // namespace Logic::Play::PlayCmd

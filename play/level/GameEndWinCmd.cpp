/*
 * Ends a won main level. The logic step turns the moves left into points, finishes the progress
 * and passes the result on to chest, tasks, events, reports and offers; the next logic update asks
 * for the save and closes the logic part. The view then plays the effect, lets the bubbles fly
 * after it and opens the victory page when the last one is due, while the page with the skip
 * button comes sooner. The delayed steps hold copies of the result, as they can outlast the
 * command.
 */
#include "play/level/GameEndWinCmd.h"

#include "core/store/StoreManager.h"
#include "events/chest/LevelChestDataManager.h"
#include "play/level/GameEndReport.h"
#include "play/level/ResultPage.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataManager.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/PlayViewManager.h"
#include "progress/cmd/CmdManager.h"
#include "progress/cmd/LevelChestCmds.h"
#include "progress/level/LevelDataManager.h"

namespace Logic::Play::PlayCmd {

using Data::Play::Game::AddScoreReason;
using Data::Play::Game::GameDataManager;
using UI::UIManager;
using UI::UIType;
using View::Play::PlayViewDefine;

namespace {

constexpr float ViewTime = 0.5f;
constexpr float SkipDelay = 0.5f;  // until the celebration can be skipped

void OpenLevelChest() {
    auto& chests = *Data::LevelChest::LevelChestDataManager::Instance();
    int level = GameDataManager::Instance()->ViewLevelId;
    // The chest opens at exactly the level that is due, and once: with 20 due, level 19 does
    // nothing, and neither does level 20 if the last chest was opened at 20 or later.
    if (level != chests.NextLevel() || chests.LastOpenLevel() >= level) return;
    auto cmd = Cmd::DataCmdFactory::PopCmd<Cmd::DataCmd::OpenLevelChestCmd>();
    cmd->Init(level);
    Cmd::CmdManager::Instance()->AddCmd(cmd, true);
}

// The win effect, and the page when the bubbles are out. Returns when they may begin to fly.
// A level that is in no table has neither: its page comes by the skip button.
float ShowWin(int moves, const UI::PageArgs& args) {
    if (!Data::Level::LevelDataManager::Instance()->GetConfig(GameDataManager::Instance()->LevelId)) return 0;
    Celebration::ShowWin(0, Celebration::EffectTime);
    // With 10 moves and 0.1 s between bubbles the page is due after 2.66 + 1 = 3.66 s.
    Celebration::After(Celebration::EffectTime + moves * Celebration::FlyInterval(), [args] {
        UIManager::Instance()->ClosePage(UIType::TopBtn);
        UIManager::Instance()->ClosePage(UIType::DailyPuzzleGamePlay);
        ResultPage::OpenAfterAd(UIType::LevelVictoryTest, args);
    });
    return Celebration::EffectTime;
}

}  // namespace

void GameEndWinCmd::OnExecute() {
    auto& game = *GameDataManager::Instance();
    moves_ = Data::Play::PlayDataManager::Instance()->MoveNum;
    // Added before Finish, so that the score is complete when the result is worked out.
    game.AddScore(game.CalcScore(moves_, AddScoreReason::Move));
    result_ = WinProgress::Finish();

    if (auto* pages = UIManager::Instance()) pages->SetInputActive(false);
    OpenLevelChest();
    // The tasks get the growth: a total that goes from 40 to 42 stars counts as 2, and one that
    // stays the same as 0. The report below takes the stars of this win as they are, but the coins
    // as a difference too.
    WinProgress::UpdateTasks(moves_, result_.NewTotalStar - result_.OldTotalStar);
    WinProgress::UpdateEvents();
    GameEndReport::Send(GameEndReport::Outcome::TypeWin, result_.NewStar, result_.NewCoin - result_.OldCoin);
    WinProgress::UpdateOffers();
}

// A frame later, when all that hears of the win has done its part.
void GameEndWinCmd::OnLogicUpdate() {
    // OnExecute does not call LogicDone, so the logic part stays open until this update, and the
    // save is asked for after the listeners' changes.
    if (auto* store = Store::StoreManager::Instance()) store->SaveLater();
    LogicDone();
}

void GameEndWinCmd::OnViewExecute() {
    during_ = ViewTime / PlayViewDefine::ViewSpeed;
    PlayViewManager::Instance()->RefreshDelayEntity();
    Celebration::Announce();

    UI::PageArgs args = result_.ToPage();
    // ShowWin runs first, and what it returns is the wait before the first bubble: 2.66 s, or 0
    // for a level without a configuration, whose bubbles fly at once.
    celebration_.Start(moves_, ShowWin(moves_, args), true);
    ResultPage::ResetCellSize();
    Celebration::After(SkipDelay, [args] { UIManager::Instance()->OpenPage(UIType::TopBtn, args); });
}

void GameEndWinCmd::OnViewUpdate() {
    // Runs before the base update, so the celebration still gets its step in the frame in which
    // the command's time runs out.
    celebration_.Update();
    TimedCmd::OnViewUpdate();
}

}  // namespace Logic::Play::PlayCmd

/*
 * Carries a won level over into the player's progress. Finish ends the game and returns the values
 * from before and after, while the three update methods feed the result to tasks, live events and
 * offers. The class holds no state: everything is read from and written to the shared managers, so
 * the moment of each call decides what it sees.
 */
#include "play/level/WinProgress.h"

#include "core/store/StoreRoot.h"
#include "core/store/records/CommonData.h"
#include "events/activity/ActivityDataManager.h"
#include "events/activity/LiveEvent.h"
#include "events/treasure/FriendsTreasureHandler.h"
#include "guide/GuideManager.h"
#include "play/level/GameEndReport.h"
#include "play/model/GameDataManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/PlayHandler.h"
#include "progress/handler/ShopHandler.h"
#include "progress/handler/TaskHandler.h"
#include "progress/level/LevelDataManager.h"
#include "progress/quest/DailyTaskDataManager.h"
#include "progress/quest/TaskBankDataManager.h"

namespace Logic::Play {

using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::Activity::LiveEvent;
using Data::Activity::LiveEvents;
using Data::Play::Game::GameDataManager;
using Data::Task::TaskListener;

WinProgress::Result WinProgress::Finish() {
    const auto& levels = *Data::Level::LevelDataManager::Instance();
    const auto& purse = *Data::Currency::CurrencyDataManager::Instance();
    // The old values have to be read before the two handler calls below, because the same managers
    // are asked again afterwards. The two zeros only hold the place until then.
    Result result{.OldTotalStar = levels.TotalStar(),
                  .NewTotalStar = 0,
                  .OldCoin = purse.CoinNum(),
                  .NewCoin = 0,
                  .OldStar = levels.GetStarNum(GameDataManager::Instance()->LevelId),
                  .NewStar = GameEndReport::StarsOfScore()};
    Handler::PlayHandler::DoGameEnd();
    Handler::PlayHandler::DoGameWin();
    result.NewTotalStar = levels.TotalStar();
    result.NewCoin = purse.CoinNum();
    return result;
}

void WinProgress::UpdateTasks(int movesLeft, int newStars) {
    auto& tasks = *Data::Task::DailyTaskDataManager::Instance();
    auto& bank = *Data::Task::TaskBankDataManager::Instance();
    Handler::TaskHandler::CheckTaskListener();
    bank.CheckListener(TaskListener::FinishStage, 1);
    if (newStars > 0) bank.CheckListener(TaskListener::Star, newStars);
    // The two thresholds are independent: a win with 12 moves left counts for both tasks, one with
    // 7 left only for the first.
    if (movesLeft >= 5) bank.CheckListener(TaskListener::LastMove5, 1);
    if (movesLeft >= 10) bank.CheckListener(TaskListener::LastMove10, 1);
    // The lock is compared around UpdateForLv, so the daily tasks are checked only on the level
    // that changes it.
    bool wasLocked = tasks.IsDailyTaskLock();
    tasks.UpdateForLv(GameDataManager::Instance()->LevelId, Store::StoreRoot::Inst->Common.LiveDays);
    if (tasks.IsDailyTaskLock() != wasLocked) Handler::TaskHandler::CheckDailyTask(false);
}

void WinProgress::UpdateEvents() {
    for (const LiveEvent* event : LiveEvents()) {
        // This hook is optional and is called whether or not the event is running; pieces go only
        // to an event in the Opening state.
        if (event->LevelWon) event->LevelWon();
        int pieces = GameDataManager::Instance()->GetPuzzleCount(event->LevelPiece);
        bool isRunning = ActivityDataManager::Instance()->IsState(event->Type, ActivityState::Opening);
        if (pieces > 0 && isRunning) event->PiecesWon(pieces);  // some levels always have a piece
    }
}

void WinProgress::UpdateOffers() {
    Handler::ShopHandler::UpdateForGameWin();
    auto* treasure = ActivityDataManager::Instance()->GetSimpleActivity(ActivityType::FriendsTreasure);
    bool isDue =
        treasure && treasure->State == ActivityState::Opening && Handler::FriendsTreasureHandler::CanGuideForDayWinCount();
    // isDue already implies that treasure is not null, which the dereference here depends on.
    if (auto* guide = Guide::GuideManager::Instance(); guide && isDue) guide->CheckFriendsTreasure(*treasure);
}

}  // namespace Logic::Play

#include "play/level/WinProgress.h"

#include "analytics/AnalyzeMgr.h"
#include "core/config/ItemIds.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/CommonData.h"
#include "events/activity/ActivityDataManager.h"
#include "events/flower/FortuneFlowerDataManager.h"
#include "events/flower/FortuneFlowerHandler.h"
#include "events/gift/MagicGiftDataMgr.h"
#include "events/gift/MagicGiftHandler.h"
#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "events/miner/DreamMinerDataManager.h"
#include "events/miner/DreamMinerHandler.h"
#include "events/race/UnicornRaceDataManager.h"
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
using Data::Play::PuzzleType;
using Data::Play::Game::GameDataManager;
using Data::Task::TaskListener;

namespace {

bool Runs(ActivityType event) { return ActivityDataManager::Instance()->IsState(event, ActivityState::Opening); }

void UpdateRace(int flags) {
    auto& race = *Data::UnicornRace::UnicornRaceDataManager::Instance();
    race.AddProcess(flags);
    race.RaceFlagNum += flags;
}

void UpdateMiner(int stars) {
    auto& miner = *Data::DreamMiner::DreamMinerDataManager::Instance();
    if (!miner.CanAddFuel()) return;
    bool isFull = miner.AddFuel(stars);
    miner.CanFlyStarCount += stars;
    if (isFull) Handler::DreamMinerHandler::TryPopFuelMaxWindow();
}

void UpdateFlower(int drops) {
    if (Handler::FortuneFlowerHandler::IsReachMaxLevel()) return;
    Data::FortuneFlower::FortuneFlowerDataManager::Instance()->FlyDropNum += drops;
    Handler::FortuneFlowerHandler::DealGameEndWin(drops);
}

void UpdateGift() {
    auto& gift = *Data::MagicGift::MagicGiftDataMgr::Instance();
    if (gift.IsOpening() && Handler::MagicGiftHandler::TryAddCollectActivityWinCount()) ++gift.MagicFlagNum;
}

void UpdateJigsaw(int pieces) {
    using namespace Platform::Analyze;
    auto& jigsaw = *Data::JigsawPuzzle::JigsawPuzzleDataMgr::Instance();
    jigsaw.UpdateForMainGameWin();
    if (pieces == 0 || !Runs(ActivityType::JigsawPuzzle)) return;  // some levels always have a piece
    jigsaw.NewPiecesNum += pieces;
    jigsaw.AddTotalPuzzleCount(pieces);
    Data::Currency::CurrencyDataManager::Instance()->AddCurrency(Config::Items::JigsawPiece, pieces);
    AnalyzeMgr::SendNewItemChangeEvent(NewItemChange::TypeEnum::TypeReward, NewItemChange::TimingEnum::TimingWin,
                                       Config::Items::JigsawPiece, pieces, 0, NewItemChange::SourceEnum::SourceGet,
                                       NewItemChange::EventTypeEnum::EventTypeJigsawPuzzle);
}

}  // namespace

WinProgress::Result WinProgress::Finish() {
    const auto& levels = *Data::Level::LevelDataManager::Instance();
    const auto& purse = *Data::Currency::CurrencyDataManager::Instance();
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
    if (movesLeft >= 5) bank.CheckListener(TaskListener::LastMove5, 1);
    if (movesLeft >= 10) bank.CheckListener(TaskListener::LastMove10, 1);
    bool wasLocked = tasks.IsDailyTaskLock();
    tasks.UpdateForLv(GameDataManager::Instance()->LevelId, Store::StoreRoot::Inst->Common.LiveDays);
    if (tasks.IsDailyTaskLock() != wasLocked) Handler::TaskHandler::CheckDailyTask(false);
}

void WinProgress::UpdateEvents() {
    const auto& game = *GameDataManager::Instance();
    auto collect = [&](ActivityType event, PuzzleType piece, void (*update)(int)) {
        int count = game.GetPuzzleCount(piece);
        if (count > 0 && Runs(event)) update(count);
    };
    collect(ActivityType::Race, PuzzleType::Unicorn, UpdateRace);
    collect(ActivityType::DreamMiner, PuzzleType::Miner, UpdateMiner);
    collect(ActivityType::FortuneFlower, PuzzleType::Flower, UpdateFlower);
    if (Runs(ActivityType::MagicGift)) UpdateGift();
    UpdateJigsaw(game.GetPuzzleCount(PuzzleType::Jigsaw));
}

void WinProgress::UpdateOffers() {
    Handler::ShopHandler::UpdateForGameWin();
    auto* treasure = ActivityDataManager::Instance()->GetSimpleActivity(ActivityType::FriendsTreasure);
    bool isDue =
        treasure && treasure->State == ActivityState::Opening && Handler::FriendsTreasureHandler::CanGuideForDayWinCount();
    if (auto* guide = Guide::GuideManager::Instance(); guide && isDue) guide->CheckFriendsTreasure(*treasure);
}

}  // namespace Logic::Play

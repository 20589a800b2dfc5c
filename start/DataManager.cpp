/*
 * Creates, rebuilds and destroys the data managers from one constant table, whose order is the
 * order of creation. Create runs it from top to bottom and Destroy from bottom to top. Reload goes
 * by the OnReload value of each row, which says whether a manager is destroyed early, late, or not
 * at all before the new ones are made. The table holds only functions and that value; the managers
 * are kept by their own classes.
 */
#include "start/DataManager.h"

#include <fmt/format.h>

#include <ranges>
#include <stdexcept>

#include "engine/base/Enum.h"
#include "events/activity/ActivityDataManager.h"
#include "events/activity/LiveEvent.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/challenge/DailyChallengeDataManager.h"
#include "events/chest/LevelChestDataManager.h"
#include "events/contest/WeeklyRankDataManager.h"
#include "events/flower/FortuneFlowerDataManager.h"
#include "events/gift/MagicGiftDataMgr.h"
#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "events/miner/DreamMinerDataManager.h"
#include "events/pet/PetActivityDataManager.h"
#include "events/race/UnicornRaceDataManager.h"
#include "events/roulette/LuckyRouletteDataMgr.h"
#include "events/treasure/FriendsTreasureDataManager.h"
#include "platform/cloud/CloudStoreDataManager.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataManager.h"
#include "progress/booster/BoosterDataManager.h"
#include "progress/bullet/BulletDataManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/guide/GuideDataManager.h"
#include "progress/level/LevelDataManager.h"
#include "progress/level/SpecialLevelDataMgr.h"
#include "progress/quest/DailyTaskDataManager.h"
#include "progress/quest/TaskBankDataManager.h"
#include "progress/record/AnalyzeDataManager.h"
#include "progress/record/QuestionDataManager.h"
#include "progress/record/RateUsDataManager.h"
#include "progress/record/SurveyDataManager.h"
#include "progress/record/VersionUpdateDataManager.h"
#include "progress/record/WebViewDataManager.h"
#include "progress/settings/SettingsDataManager.h"
#include "progress/shop/ShopDataManager.h"
#include "progress/sign/SignDataManager.h"
#include "progress/timer/TimerDataManager.h"
#include "progress/unlock/UnlockDataManager.h"

namespace Data {
namespace {

// What becomes of a manager when another save comes.
enum class OnReload {
    Destroyed,      // the last one first
    DestroyedLast,  // after all of those, the first one first
    Replaced,       // stays until the new one takes its place
    Kept,
};
using enum OnReload;

struct Manager {
    void (*create)();
    void (*destroy)();
    OnReload onReload;
};

// Lambdas without captures turn into plain function pointers, which lets the table be constexpr. A
// row that names no OnReload value is Destroyed.
template <class T, OnReload Then = Destroyed>
constexpr Manager Of{[] { T::Create(); }, [] { T::Destroy(); }, Then};

// A manager that uses another while it is created belongs below it. Moving a row also moves its
// turn in Reload and Destroy.
constexpr Manager Managers[] = {
    Of<Level::LevelDataManager>,
    Of<Play::PlayDataManager, Kept>,
    Of<Play::Game::GameDataManager>,
    Of<Question::QuestionDataManager>,
    Of<Settings::SettingsDataManager>,
    Of<Guide::GuideDataManager>,
    Of<Timer::TimerDataManager>,
    Of<Unlock::UnlockDataManager>,
    Of<Analyze::AnalyzeDataManager>,
    Of<RateUs::RateUsDataManager>,
    Of<Bullet::BulletDataManager>,
    Of<Currency::CurrencyDataManager>,
    Of<Sign::SignDataManager>,
    Of<Task::TaskBankDataManager>,
    Of<Task::DailyTaskDataManager>,
    Of<Activity::ActivityDataManager>,
    Of<Activity::PetActivityDataManager>,
    Of<Survey::SurveyDataManager>,
    Of<Booster::BoosterDataManager, Replaced>,
    Of<DailyChallenge::DailyChallengeDataManager>,
    Of<Shop::ShopDataManager>,
    Of<LevelChest::LevelChestDataManager>,
    Of<VersionUpdate::VersionUpdateDataManager>,
    Of<Level::SpecialLevelDataMgr>,
    Of<UnicornRace::UnicornRaceDataManager>,
    Of<DreamMiner::DreamMinerDataManager>,
    Of<CloudStore::CloudStoreDataManager>,
    Of<JigsawPuzzle::JigsawPuzzleDataMgr, DestroyedLast>,
    Of<MagicGift::MagicGiftDataMgr, DestroyedLast>,
    Of<FortuneFlower::FortuneFlowerDataManager, DestroyedLast>,
    Of<DreamAlbum::DreamAlbumDataManager>,
    Of<WeeklyRank::WeeklyRankDataManager>,
    Of<WebView::WebViewDataManager, Replaced>,
    Of<FriendsTreasure::FriendsTreasureDataManager, Replaced>,
    Of<LuckyRoulette::LuckyRouletteDataMgr>,
};

}  // namespace

void DataManager::Create() {
    for (const Manager& manager : Managers) manager.create();
    // A live event that reports no manager stops the start with an exception naming its type, so a
    // new event needs its row in the table too.
    for (const auto* event : Activity::LiveEvents()) {
        if (!event->HasManager()) {
            throw std::logic_error(fmt::format("start/DataManager.cpp lacks the manager of {}", Engine::EnumName(event->Type)));
        }
    }
}

void DataManager::Reload() {
    // From the bottom up, LuckyRouletteDataMgr goes first and LevelDataManager last.
    for (const Manager& manager : std::views::reverse(Managers)) {
        if (manager.onReload == Destroyed) manager.destroy();
    }
    // From the top down: JigsawPuzzleDataMgr, MagicGiftDataMgr, FortuneFlowerDataManager. Destroy
    // takes them the other way round.
    for (const Manager& manager : Managers) {
        if (manager.onReload == DestroyedLast) manager.destroy();
    }
    // Replaced rows get create() without destroy(), so the old object is there until its row is
    // reached. While SurveyDataManager is being made, the old BoosterDataManager is still in
    // place; DailyChallengeDataManager comes after the new one.
    for (const Manager& manager : Managers) {
        if (manager.onReload != Kept) manager.create();
    }
    // The Kept manager was passed over by all three loops, so it is told to reload here, once the
    // others have been made again.
    Play::PlayDataManager::Instance()->Reload();
}

void DataManager::Destroy() {
    // OnReload plays no part here: Kept and Replaced managers go as well.
    for (const Manager& manager : std::views::reverse(Managers)) manager.destroy();
}

}  // namespace Data

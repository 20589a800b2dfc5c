/*
 * Gives each test a fresh game without a screen: an empty data folder, a fixed clock, a simulated
 * device and small config tables. Create then builds the managers on top of these and Destroy
 * takes them down again. Tables, clock and device belong to the whole process, so they are set up
 * anew for each test, and the rows are cleared after it. Restart rebuilds the managers alone,
 * while NextDay moves the clock and announces the change of day.
 */
#include "tests/progress/ProgressTest.h"

#include <filesystem>

#include "core/config/Table.h"
#include "core/delay/DelayViewManager.h"
#include "core/log/Log.h"
#include "core/store/StoreManager.h"
#include "device/Profile.h"
#include "device/libraries/Libraries.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "play/flow/LogicManager.h"
#include "play/model/PlayDataManager.h"
#include "play/model/PlayManager.h"
#include "play/model/PlayStageLoader.h"
#include "progress/cmd/CmdManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/days/EnvDataManager.h"
#include "progress/timer/TimerManager.h"
#include "shop/PurchaseMgr.h"
#include "start/DataManager.h"
#include "tools/GameRecord.h"

using Engine::Clock;
using Engine::DateTime;

namespace {

// Stands in for the level files. Any id from 0 up gets a config of 5 rows and 11 columns and is
// noted in asked; a negative id gets an untouched config and leaves no trace, which is how tests
// play a missing stage.
class Levels : public Data::Play::Config::IPlayStageLoader {
public:
    Data::Play::Config::PlayLevelConfig GetLevelConfig(int id) const override {
        Data::Play::Config::PlayLevelConfig level;
        if (id < 0) return level;
        asked->push_back(id);
        level.Id = id;
        level.Row = 5;
        level.Col = 11;
        return level;
    }
    const Data::Play::Config::ItemDesc* GetItemDesc(int) const override { return nullptr; }

    // Not owned. It points at ProgressTest's Played and must be set before the loader is used, as
    // GetLevelConfig does not check it.
    std::vector<int>* asked = nullptr;
};

}  // namespace

ProgressTest::ProgressTest() : folder_(testing::TempDir() + "ProgressTest") {
    // An aborted run may have left its save behind, so the folder is emptied before anything can
    // read from it.
    std::filesystem::remove_all(folder_);
    Engine::Files::SetDataDirectory(folder_);
    Clock::Step(0);  // from here on time passes by the tests' own steps only
    Clock::SetNow(DateTime(2026, 5, 10, 12));
    Device::Profile::Current() = {};
    Device::AddSystem();
    Device::AddAnalytics();
    Log::D::IsDebug = true;
    // The list is shared by all tests of the process and would still hold the stages of the one
    // before.
    Played.clear();

    // The rows stand before Create, so the managers find them while they are being built.
    auto& common = Add<Config::ConfCommon>(0);
    common.RepeatLevel = {3, 4};
    common.BulletFuncUnlock = 10;
    common.BulletsUnlock = {12, 14, 16, 18};
    common.BulletsDefaultNum = {3, 2, 2, 1};
    common.BulletsAmountNum = {100, 200, 300, 400};
    common.BombUnlock = 5;
    common.RocketUnlock = 7;
    common.FeedCount = {1, 2, 3};
    common.DailyTaskUnlock = 12;
    common.DailyTaskRange1 = common.DailyTaskRange2 = {1};
    common.DcUnLockLv = 15;
    common.DailyQuestFirstStage = 1;
    common.DailyQuestLastStage = 3;
    common.WordFirstStage = 11;
    common.WordLastStage = 12;
    common.PotLevelLoop = common.PotStartLevel = 50;
    common.WordLevelLoop = common.WordStartLevel = 70;
    common.SurveyQuesList = {1, 2, 3};
    for (int id : {1, 2, 3, 4, 5, 20, 23, 24}) Add<Config::ConfItem>(id).Max = 99;
    Add<Config::ConfItem>(26).Max = 1;
    for (int level = 1; level <= 4; ++level) {
        Add<Config::ConfStage>(level).StageID = 100 + level;
        // Add must hand back the row made one line above; StageID and ScoreStar belong to the same
        // level.
        Add<Config::ConfStage>(level).ScoreStar = {10, 20, 30};
    }
    Create();
}

ProgressTest::~ProgressTest() {
    // The managers go first, while the tables and the folder they may still use exist.
    Destroy();
    Message::Messager::Clear();
    for (const Config::Table& table : Config::CoreTables()) table.rows->Clear();
    for (const Config::Table& table : Config::StageTables()) table.rows->Clear();
    Log::D::IsDebug = false;
    std::filesystem::remove_all(folder_);
}

void ProgressTest::Create() {
    Engine::Preferences::Reload();
    Store::StoreManager::Create();
    Data::EnvDataManager::Create();
    Logic::Cmd::CmdManager::Create();
    Data::DataManager::Create();
    Logic::Timer::TimerManager::Create();
    Logic::Play::PlayManager::Create();
    Logic::GameRecord::Create();
    Platform::Purchase::PurchaseMgr::Create();
    Engine::Node* node = Engine::Node::Create("Game");
    Logic::LogicManager::Create(*node);
    Delay::DelayViewManager::Create(*node);
    // Every Create, and so every Restart, needs a new loader, because PlayDataManager takes
    // ownership of it. The pointer asked is set before the move, which leaves levels empty.
    auto levels = std::make_unique<Levels>();
    levels->asked = &Played;
    Data::Play::PlayDataManager::Instance()->SetStageLoader(std::move(levels));
}

// Takes the managers down in the reverse order of Create, except that LogicManager goes before
// DelayViewManager. StoreManager comes last, as it was created first.
void ProgressTest::Destroy() {
    Logic::LogicManager::Destroy();
    Delay::DelayViewManager::Destroy();
    Platform::Purchase::PurchaseMgr::Destroy();
    Logic::GameRecord::Destroy();
    Logic::Play::PlayManager::Destroy();
    Logic::Timer::TimerManager::Destroy();
    Data::DataManager::Destroy();
    Logic::Cmd::CmdManager::Destroy();
    Data::EnvDataManager::Destroy();
    Store::StoreManager::Destroy();
    Store::StoreRoot::Inst = nullptr;
}

// Like closing and opening the game: clock, tables, Played and the files in the folder stay.
// References taken from a manager or from Saved() before the call must not be used after it.
void ProgressTest::Restart() {
    Destroy();
    Create();
}

// No frame runs here, so the check is called by hand. Several days are crossed in one jump with a
// single check.
void ProgressTest::NextDay(int days) {
    Clock::SetNow(Clock::Now().AddDays(days));
    Data::EnvDataManager::Instance()->CheckCrossDay();
}

int ProgressTest::Bag(int item) { return Data::Currency::CurrencyDataManager::Instance()->GetCurrency(item); }

/*
 * Checks which levels carry a chest or a roulette, what opening one gives, and how the next chest
 * level is announced. The fixture writes a small set of table rows, and tests change single fields
 * of them before they act. Chests are opened through the command queue, as forced commands, so
 * rewards are in the save as soon as Open returns.
 */
#include "core/store/records/CurrencyData.h"
#include "core/store/records/LevelStageData.h"
#include "events/chest/LevelChestDataManager.h"
#include "events/roulette/LuckyRouletteDataMgr.h"
#include "progress/cmd/CmdManager.h"
#include "progress/cmd/LevelChestCmds.h"
#include "progress/handler/LevelChestHandler.h"
#include "tests/progress/ProgressTest.h"

using Data::LevelChest::LevelChestDataManager;
using Data::LevelChest::LevelChestType;
using Handler::LevelChestHandler;

namespace {

class ChestTest : public ProgressTest {
protected:
    // One range from level 11 without an end, written as -1. Chests pay 50 coins, normal wheels
    // take their configuration from groups 1 and 2, and hot ones from group 3.
    ChestTest() {
        Add<Config::ConfLevelChestCommon>(0).LevelChestLoop = 3;
        Add<Config::ConfLevelChestCommon>(0).HotLuckyRouletteLoop = 4;
        auto& chest = Add<Config::ConfLevelChest>(0);
        chest.LevelStart = 11;
        chest.LevelEnd = -1;
        chest.Type = 1;
        chest.Reward = {{1, 50}};
        chest.RewardGroup = {1, 2};
        chest.HotRewardGroup = {3};
        Add<Config::ConfRouletteReward>(2).FreeCount = 1;
        Add<Config::ConfRouletteReward>(2).AdCount = 2;
        Saved().Currency.CoinNum = 0;
    }
    static void Open(int level) {
        using namespace Logic::Cmd;
        auto cmd = DataCmdFactory::PopCmd<DataCmd::OpenLevelChestCmd>();
        cmd->Init(level);
        CmdManager::Instance()->AddCmd(cmd, true);
    }
    LevelChestDataManager& Chests = *LevelChestDataManager::Instance();
};

}  // namespace

// The type changes every LevelChestLoop = 3 levels: 13 to 15 are chests, 16 to 18 roulettes.
// Levels before LevelStart, such as 5 to 9, count as chests.
TEST_F(ChestTest, ChestsAndRoulettesTakeTurns) {
    using enum LevelChestType;
    // clang-format off
    for (auto [first, last, type] : {std::tuple{5, 9, Chest}, {11, 12, Roulette}, {13, 15, Chest}, {16, 18, Roulette}, {19, 21, Chest},
                                     // clang-format on
                                     {22, 22, HotRoulette}}) {
        for (int level = first; level <= last; ++level) EXPECT_EQ(Chests.GetLevelChestType(level), type) << level;
    }
}

TEST_F(ChestTest, OpeningGivesTheRewardOrMakesTheWheelReady) {
    auto& wheel = *Data::LuckyRoulette::LuckyRouletteDataMgr::Instance();
    Open(9);
    // Level 9 lies before the range, so nothing is opened or recorded.
    EXPECT_EQ(Chests.LastOpenLevel(), 0);
    Open(13);
    EXPECT_EQ(Saved().Currency.CoinNum, 50);
    EXPECT_EQ(Chests.LastOpenLevel(), 13);
    Open(13);  // it is only shown once more
    EXPECT_EQ(Saved().Currency.CoinNum, 50);
    // The count decides which group the next wheel uses: with 3 wheels behind it level 16 gets
    // group 2.
    wheel.RouletteNormalCount() = 3;
    Open(16);
    EXPECT_EQ(Saved().Currency.CoinNum, 50);
    EXPECT_EQ(wheel.SpinConfigId, 2);
    // One free spin and two for ads, from row 2 above.
    EXPECT_EQ(wheel.MaxSpinTimes, 3);
    EXPECT_TRUE(wheel.CanOpenRoulette());

    // Another range begins with a chest; its wheels begin anew all the same.
    Add<Config::ConfLevelChest>(0).LevelEnd = 18;
    auto& next = Add<Config::ConfLevelChest>(1);
    // Add hands back the row that is already there, so this copies range 0 with its rewards. The
    // ID is copied along and has to be set afterwards.
    next = Add<Config::ConfLevelChest>(0);
    next.ID = 1;
    next.LevelStart = 19;
    next.LevelEnd = -1;
    wheel.RouletteNormalCount() = 3;
    Open(19);
    Open(23);
    // The old count of 3 would have led to group 2 again; group 1 shows that the new range started
    // from zero.
    EXPECT_EQ(wheel.SpinConfigId, 1);
}

TEST_F(ChestTest, TheNextChestGoesAheadOfThePlayer) {
    Add<Config::ConfLevelChest>(0).LevelStart = 10;
    Add<Config::ConfLevelChestCommon>(0).LevelChestLoop = 8;
    struct Case {
        int level;
        bool isNew;
        int next, last;
    };
    // With a start of 10 and steps of 8 the chests stand at 17, 25, 33 and 41. Reaching 17 is not
    // new, 18 moves on to 25, and a leap to 40 goes straight to 41 with 33 as the last. Before any
    // chest the last is 9, one below the start.
    for (auto [level, isNew, next, last] :
         {Case{9, false, 0, 0}, {10, true, 17, 9}, {17, false, 17, 9}, {18, true, 25, 17}, {40, true, 41, 33}}) {
        Saved().LevelStage.CurLevel = level - 1;
        EXPECT_EQ(LevelChestHandler::TryUnlockNewChestLevel(), isNew);
        EXPECT_EQ(Chests.NextLevel(), next);
        EXPECT_EQ(Chests.LastLevel(), last);
    }
    EXPECT_TRUE(LevelChestHandler::CheckCanShowChest());
}

/*
 * Tests a mine seven tiles wide that is dug line by line for fuel. Dig asks how many lines are
 * possible and digs them, which changes depth, fuel, coins and the number of opened gifts; the
 * last gift is left in DreamMinerHandler::CurGiftData. Several tests save and restart in between,
 * since the mine ahead must stay the same and no treasure may get lost.
 */
#include "core/store/StoreManager.h"
#include "core/store/records/CurrencyData.h"
#include "events/miner/DreamMinerDataManager.h"
#include "events/miner/DreamMinerHandler.h"
#include "tests/events/RunningEvent.h"
#include "tests/progress/ProgressTest.h"

using Data::DreamMiner::DreamMinerDataManager;
using Data::DreamMiner::DreamMinerTileType;
using Handler::DreamMinerHandler;

namespace {

// Gifts 4, 8, 12 ... lines down, two lines for a unit of fuel, a treasure in the first five.
class MinerTest : public ProgressTest {
protected:
    MinerTest() {
        auto& common = Add<Config::ConfDreamMinerCommon>(0);
        common.FuelMax = 30;
        common.StartFuel = 5;
        common.LinesPerFuel = 2;
        common.SoilWeight = common.GraniteWeight = 10;
        common.GoldValue = 3;
        common.SilverValue = 2;
        common.CopperValue = 1;
        common.ChestLoopDepth = 2;
        common.RewardLoopCount = 1;
        common.RewardProgress = {1, 3, 5};
        common.Reward = {{20, 1}, {20, 5}, {20, 9}};
        auto& ores = Add<Config::ConfDreamMinerPool>(0);
        ores.EmptyWeight = 50;
        ores.GoldWeight = ores.SilverWeight = ores.CopperWeight = 10;
        Add<Config::ConfItemGroup>(10041).Reward = {{1, 600}};
        for (int id = 1; id <= 5; ++id) {
            // Adding an id that exists gives the same row again, so the calls for a treasure fill
            // one row. Depth counts in fuel: the first gift, at 2, lies 2 x 2 = 4 lines down.
            Add<Config::ConfDreamMinerChest>(id).Depth = id * 2;
            Add<Config::ConfDreamMinerTreasure>(id).ChestCount = id;
            Add<Config::ConfDreamMinerTreasure>(id).Reward = {10041, 1};
        }
        Saved().Currency.CoinNum = 0;
        Miner().ResetOnStart(false);
    }
    static DreamMinerDataManager& Miner() { return *DreamMinerDataManager::Instance(); }

    // What the page shows: four lines from the player's depth on.
    static std::string View(int lines = 4) {
        std::string view;
        // A tile's id is its line times seven plus its column. Each tile adds two characters, its
        // type and its item, so eight lines make a text of 112 that can be compared as a whole.
        for (int id = Miner().Depth() * 7; id < (Miner().Depth() + lines) * 7; ++id) {
            const auto& tile = Miner().GetTileData(id);
            view += "?sbxG*"[static_cast<int>(tile.TileType)];
            view += " gsc"[static_cast<int>(tile.ItemType)];
        }
        return view;
    }
    static void Dig() { DreamMinerHandler::StartDig(Miner().GetDigLineCount()); }
};

}  // namespace

TEST_F(MinerTest, ADigStopsAtAGiftAndCostsItsFuel) {
    EXPECT_EQ(Miner().GetDigLineCount(), 4);
    // Four lines cost two units: the depth goes from 1 to 5 and the fuel from 5 to 3.
    Dig();
    EXPECT_EQ(Miner().Depth(), 5);
    EXPECT_EQ(Miner().Fuel(), 3);
    EXPECT_EQ(Miner().OpenGiftCount(), 1);
    // One unit is enough for two lines, which ends the dig at 7, before the next gift. With an
    // empty tank the dig after that changes nothing.
    Miner().SetFuel(1);
    Dig();
    EXPECT_EQ(Miner().Depth(), 7);
    EXPECT_EQ(Miner().OpenGiftCount(), 1);
    EXPECT_EQ(Miner().GetDigLineCount(), 0);
    Dig();
    EXPECT_EQ(Miner().Depth(), 7);
}

TEST_F(MinerTest, OresAreCoins) {
    Miner().SetFuel(2);
    int coins = 0;
    for (int id = 7; id < 7 + 4 * 7; ++id) coins += (4 - static_cast<int>(Miner().GetTileData(id).ItemType)) % 4;
    // Without any ore the comparison below would prove nothing.
    ASSERT_GT(coins, 0);
    Dig();
    EXPECT_EQ(Saved().Currency.CoinNum, coins);
    EXPECT_EQ(Miner().TotalAddCoin(), coins);
}

// Wherever the game is left, the player finds the same mine again: also with gifts that
// follow each other closely, and when it is left before the page has seen the new lines.
TEST_F(MinerTest, ARestartShowsTheSameMine) {
    for (int dig = 0; dig < 12; ++dig) {
        std::string view = View(8);
        if (dig % 3 == 0) Dig();
        if (dig % 3 == 0) view = View(8);
        Store::StoreManager::Instance()->Save();
        Restart();
        EXPECT_EQ(View(8), view) << dig;
        // One to three units allow up to two, four or six lines, so the game is also saved between
        // gifts. This dig is stored without a look at the new lines.
        Miner().SetFuel(1 + dig % 3);
        Dig();
        Store::StoreManager::Instance()->Save();
        Restart();
    }
}

TEST_F(MinerTest, EveryGiftLineHasItsGift) {
    // Forty gifts lead far beyond the five rows of the table, into the part that repeats.
    for (int gift = 1; gift <= 40; ++gift) {
        int gifts = 0, line = Miner().GetGiftDepth(gift);
        for (int column = 0; column < 7; ++column) {
            bool isGift = Miner().GetTileData(line * 7 + column).TileType == DreamMinerTileType::Gift;
            gifts += isGift;
            EXPECT_FALSE(isGift && column == 3);  // the digger stands there
        }
        EXPECT_EQ(gifts, 1) << gift;
    }
}

TEST_F(MinerTest, FiveTreasuresMakeASet) {
    for (int found = 1; found <= 5; ++found) {
        // A full tank would last for 60 lines, so it is the gift that ends each dig.
        Miner().SetFuel(30);
        Dig();
        EXPECT_EQ(DreamMinerHandler::CurGiftData.TreasureId, found);
        // The bar pays one item for the first gift and five more for the third: 1 + 5 = 6.
        EXPECT_EQ(Bag(20), found < 3 ? 1 : 6);  // the gift bar
        EXPECT_EQ(DreamMinerHandler::OneGroupCollected(1), found == 5);
    }
    // The complete set pays its 600 coins once; the rest of the purse comes from ores.
    EXPECT_EQ(Saved().Currency.CoinNum, 600 + Miner().TotalAddCoin());
    Miner().SetFuel(30);
    Dig();
    EXPECT_FALSE(DreamMinerHandler::CurGiftData.IsTreasure);
    EXPECT_EQ(Miner().Treasures().size(), 5u);
}

TEST_F(MinerTest, GiftsThatAnUpdateHasMovedAwayAreMadeUpFor) {
    for (int dig = 0; dig < 3; ++dig) {
        Miner().SetFuel(30);
        Dig();
    }
    int depth = Miner().Depth();
    // Three treasures are found by now. The new table puts the first four gifts at 1 to 4 and the
    // fifth at the number of the present depth, yet the next dig must go down and find treasure 4.
    for (int id = 1; id <= 5; ++id) Add<Config::ConfDreamMinerChest>(id).Depth = id == 5 ? depth : id;
    Store::StoreManager::Instance()->Save();
    Restart();
    Miner().SetFuel(30);
    Dig();
    EXPECT_GT(Miner().Depth(), depth);
    EXPECT_EQ(DreamMinerHandler::CurGiftData.TreasureId, 4);
}

TEST_F(MinerTest, AnOpenAlbumTurnsRewardsIntoCards) {
    Add<Config::ConfItemGroup>(10010).Reward = {{1, 7}};
    Add<Config::ConfDreamAlbumCommon>(0).GoldItemGroupId = 10010;
    // Started again with true, for the open album. The card then comes with the third treasure,
    // and the set pays 7 coins instead of 600.
    Miner().ResetOnStart(true);
    for (int found = 1; found <= 5; ++found) {
        Miner().SetFuel(30);
        Dig();
        EXPECT_EQ(Bag(23), found >= 3);
    }
    EXPECT_EQ(Saved().Currency.CoinNum, 7 + Miner().TotalAddCoin());
}

TEST_F(MinerTest, TheNoticeOfAFullTankComesOnceOnADayThatBeganEmpty) {
    // The tank is emptied before the day changes, because the notice depends on how the day began.
    Miner().SetFuel(0);
    NextDay();
    EXPECT_FALSE(Miner().AddFuel(29));
    EXPECT_FALSE(DreamMinerHandler::TryPopFuelMaxWindow());
    // 29 + 5 is cut to 30. Only the call that fills the tank returns true; the next one finds it
    // full.
    EXPECT_TRUE(Miner().AddFuel(5));
    EXPECT_FALSE(Miner().AddFuel(5));
    EXPECT_EQ(Miner().Fuel(), 30);
    EXPECT_TRUE(DreamMinerHandler::TryPopFuelMaxWindow());
    Miner().NeedPopToday() = false;
    EXPECT_FALSE(DreamMinerHandler::TryPopFuelMaxWindow());
    // This day begins with a full tank, so there is no notice.
    NextDay();
    EXPECT_FALSE(DreamMinerHandler::TryPopFuelMaxWindow());
}

TEST_F(MinerTest, OnlyARunningRoundIsJoined) {
    DreamMinerHandler::TryOpenActivity();
    EXPECT_FALSE(Miner().IsOpening());
    EXPECT_EQ(TakeLines(), std::vector<std::string>{"[DreamMinerHandler] Activity is null"});
    RunEvent(Data::Activity::ActivityType::DreamMiner);
    DreamMinerHandler::TryOpenActivity();
    EXPECT_TRUE(Miner().IsOpening());
}

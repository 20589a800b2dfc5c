/*
 * Walks through a chain of rewards in which free steps are claimed and the others are bought, and
 * checks that each is given only in its turn. The fixture fills the tables, puts the running event
 * into the save and only then opens the activity. Claims go through the handler and purchases
 * through the data manager, and both move the same count of claimed steps.
 */
#include "core/store/records/CurrencyData.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/treasure/FriendsTreasureDataManager.h"
#include "events/treasure/FriendsTreasureHandler.h"
#include "tests/events/RunningEvent.h"
#include "tests/progress/ProgressTest.h"

using Data::FriendsTreasure::FriendsTreasureDataManager;
using Handler::FriendsTreasureHandler;
using testing::ElementsAre;
using GroupState = Data::DreamAlbum::DreamAlbumGroupState;

namespace {

// Two free steps and a product, and behind them a free step and another product again and again.
class TreasureTest : public ProgressTest {
protected:
    TreasureTest() {
        AddStep<Config::ConfFriendsTreasureFixed>(11, 0);
        AddStep<Config::ConfFriendsTreasureFixed>(12, 0);
        AddStep<Config::ConfFriendsTreasureFixed>(13, 31);
        AddStep<Config::ConfFriendsTreasureLoop>(21, 0);
        AddStep<Config::ConfFriendsTreasureLoop>(22, 32);
        Add<Config::ConfAndroidShop>(31).ProductId = "first";
        Add<Config::ConfAndroidShop>(32).ProductId = "second";
        RunEvent(Data::Activity::ActivityType::FriendsTreasure);
        Treasure().OpenNewActivity();
        Saved().Currency.CoinNum = 0;
    }
    template <class Row>
    static void AddStep(int id, int product) {
        // The coins equal the row's ID, so a sum tells which rows were paid: 11 + 12 means the
        // first two.
        Add<Row>(id).Reward = {{1, id}};
        // Product 0 makes the step free.
        Add<Row>(id).ShopConfigID = product;
    }
    static FriendsTreasureDataManager& Treasure() { return *FriendsTreasureDataManager::Instance(); }
    static void Claim(int step) { FriendsTreasureHandler::ClaimFreeReward(step, {}); }
};

}  // namespace

TEST_F(TreasureTest, StepsAreTakenInTheirOrder) {
    Claim(2);
    EXPECT_EQ(Treasure().HasClaimCount(), 0);
    for (int step : {1, 1, 2, 3}) Claim(step);
    EXPECT_EQ(Treasure().HasClaimCount(), 2);  // the third is not free
    EXPECT_EQ(Saved().Currency.CoinNum, 11 + 12);
    EXPECT_TRUE(FriendsTreasureHandler::CanShowFingerGuide());
    // Step 3 sells "first", so "second" is refused, and so is the repeated "first", because step 4
    // is free.
    for (const char* product : {"second", "first", "first"}) Treasure().BuySuccess(product);
    EXPECT_EQ(Treasure().HasClaimCount(), 3);
    Claim(4);
    Treasure().BuySuccess("second");
    Claim(6);
    EXPECT_EQ(Treasure().HasClaimCount(), 6);
    EXPECT_EQ(Treasure().HasBuyCount(), 2);
    // Steps count from 1 and pass into the loop after the third: 4, 5 and 6 are rows 21, 22 and
    // 21, so the seventh is 22.
    EXPECT_EQ(Treasure().GetNextRewardConfig().ID, 22);
}

// Its page may still lie open.
TEST_F(TreasureTest, NothingIsFreeOnceItIsOver) {
    Saved().Activity.SimpleActivityData->Clear();
    Claim(1);
    EXPECT_EQ(Treasure().HasClaimCount(), 0);
    EXPECT_EQ(Saved().Currency.CoinNum, 0);
}

TEST_F(TreasureTest, ItsGroupsOfTheAlbumOpenWithIt) {
    auto& album = *Data::DreamAlbum::DreamAlbumDataManager::Instance();
    Add<Config::ConfDreamAlbumPool>(2).GroupList = {7, 8};
    // Set before the activity opens, to show that opening unlocks group 7 but does not set a
    // completed group back.
    album.SetDreamAlbumGroupState(8, GroupState::Complete);
    FriendsTreasureHandler::OpenActivity();
    EXPECT_THAT((std::vector{album.GetDreamAlbumGroupState(7), album.GetDreamAlbumGroupState(8)}),
                ElementsAre(GroupState::Unlock, GroupState::Complete));
    EXPECT_FALSE(FriendsTreasureHandler::CheckCollectAllCards());
    // Complete and Finish both count as collected.
    album.SetDreamAlbumGroupState(7, GroupState::Finish);
    EXPECT_TRUE(FriendsTreasureHandler::CheckCollectAllCards());
}

TEST_F(TreasureTest, WithoutItsTablesNothingIsGiven) {
    // Step 1 stands in the fixed table, which is still filled, yet an empty loop table is enough
    // to stop claims and purchases.
    Config::ConfFriendsTreasureLoop::Data.Clear();
    Claim(1);
    Treasure().BuySuccess("first");
    EXPECT_EQ(Treasure().HasClaimCount(), 0);
    EXPECT_EQ(TakeLines().size(), 1u);
}

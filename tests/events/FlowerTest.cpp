/*
 * Tests a flower that bears coins by the clock, grows with won levels and stops with its event.
 * Wait moves the time and lets the flower catch up, DealCoinChange lays out what is new, and Take
 * collects it piece by piece. That order matters: what was not laid out cannot be taken.
 * Flower().CoinNum counts coins on the flower, Saved().Currency.CoinNum those in the purse.
 */
#include "core/store/StoreManager.h"
#include "core/store/records/CurrencyData.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/flower/FortuneFlowerDataManager.h"
#include "events/flower/FortuneFlowerHandler.h"
#include "tests/events/RunningEvent.h"
#include "tests/progress/ProgressTest.h"

using Data::FortuneFlower::FortuneFlowerDataManager;
using Engine::Clock;
using Handler::FortuneFlowerHandler;
using testing::ElementsAre;
using enum Data::FortuneFlower::FlowerRewardType;
using Rewards = FortuneFlowerDataManager::Rewards;

namespace {

// A coin every half hour, up to eight; it grows with the second and the fourth drop.
class FlowerTest : public ProgressTest {
protected:
    FlowerTest() {
        for (int size : {0, 1, 2}) {
            auto& row = Add<Config::ConfFortuneFlower>(size);
            // Sizes 0, 1 and 2 are reached with 0, 2 and 4 won levels.
            row.TargetLevel = size * 2;
            row.ProduceCoinTime = 30;
            row.Coin1Pro = 1;
            row.MaxCoinNum = 8;
        }
        RunEvent(Data::Activity::ActivityType::FortuneFlower, 24);
        // The event has to run first; then the flower is reset, and the player joins that fresh
        // flower.
        Flower().ResetOnStart(Data::FortuneFlower::FlowerType::Rose);
        Flower().Join();
        Saved().Currency.CoinNum = 0;
    }
    static FortuneFlowerDataManager& Flower() { return *FortuneFlowerDataManager::Instance(); }
    static void Wait(double hours) {
        Clock::SetNow(Clock::Now().AddSeconds(hours * 60 * 60));
        FortuneFlowerHandler::RefreshTimeNow();
    }
    // Stops at the first refusal, so asking for more than there is counts what was there:
    // Take(Coin1, 9) gives 1 when one coin lies there.
    static int Take(Data::FortuneFlower::FlowerRewardType type, int most) {
        int taken = 0;
        while (taken < most && FortuneFlowerHandler::DealCollectReward(type)) ++taken;
        return taken;
    }
};

}  // namespace

TEST_F(FlowerTest, BearsUntilItIsFullAndGoesOnWhenSomethingIsTaken) {
    // Coins come after 0.5 and 1 hour; the last 15 minutes are carried over to the next wait.
    Wait(1.25);
    EXPECT_THAT(FortuneFlowerHandler::DealCoinChange(), ElementsAre(Coin1, Coin1));
    Wait(0.25);  // the quarter of an hour before counts
    EXPECT_THAT(FortuneFlowerHandler::DealCoinChange(), ElementsAre(Coin1));
    Wait(10);
    // The chest does not count towards the eight: two coins, one coin and now five make the flower
    // full.
    EXPECT_THAT(FortuneFlowerHandler::DealCoinChange(), ElementsAre(Coin1, Coin1, Chest, Coin1, Coin1, Coin1));
    EXPECT_TRUE(Flower().IsCoinMax());
    EXPECT_EQ(Take(Coin1, 1), 1);
    // A full flower does not save up time. The half hour begins when a coin is taken, so 0.4 hours
    // are too short and 0.1 more completes it.
    Wait(0.4);
    EXPECT_FALSE(Flower().IsCoinMax());
    Wait(0.1);
    EXPECT_TRUE(Flower().IsCoinMax());
}

TEST_F(FlowerTest, StopsWithItsEventAndKeepsWhatItBore) {
    Wait(23.3);
    FortuneFlowerHandler::DealCoinChange();
    Take(Coin1, 8);
    // The flower was full until hour 23.3, so the next coin comes at 23.8. Another would be due at
    // 24.3, when the event is over.
    Wait(100);
    EXPECT_THAT(FortuneFlowerHandler::DealCoinChange(), ElementsAre(Coin1));
    Flower().Leave();
    Store::StoreManager::Instance()->Save();
    Restart();
    EXPECT_EQ(Take(Coin1, 9), 1);
    TakeLines();  // there was no second one
}

TEST_F(FlowerTest, AClockSetBackDoesNotStopIt) {
    Clock::SetNow(Clock::Now().AddDays(-300));
    // Lets the flower meet the earlier date before any time passes; the next half hour is then
    // measured from there.
    Wait(0);
    Wait(0.5);
    EXPECT_EQ(Flower().CoinNum, 1);
}

TEST_F(FlowerTest, GivesOnlyWhatLiesThere) {
    Wait(0.5);
    EXPECT_EQ(Take(Coin1, 1), 0);  // it was not laid out
    FortuneFlowerHandler::DealCoinChange();
    EXPECT_EQ(Take(Coin3, 1), 0);
    EXPECT_EQ(Take(Chest, 1), 0);
    EXPECT_EQ(Saved().Currency.CoinNum, 0);
    EXPECT_EQ(Take(Coin1, 2), 1);
    EXPECT_EQ(Saved().Currency.CoinNum, 1);
    EXPECT_EQ(Take(Coin1, 1), 0);
    TakeLines();
}

TEST_F(FlowerTest, GrowsWithWonLevelsAndBearsACardWhenFullyGrown) {
    Data::DreamAlbum::DreamAlbumDataManager::Instance()->DreamAlbumUnlock() = Data::Unlock::UnlockState::Unlock;
    std::vector<int> sizes;
    for (int win = 0; win < 4; ++win) {
        // The size changes with the second and the fourth win, hence 0, 1, 1, 2.
        FortuneFlowerHandler::DealGameEndWin(1);
        sizes.push_back(Flower().GetCurLevel());
    }
    EXPECT_THAT(sizes, ElementsAre(0, 1, 1, 2));
    EXPECT_TRUE(FortuneFlowerHandler::IsReachMaxLevel());
    // No time has passed since the start, so this coin does not come from the half-hour clock.
    EXPECT_THAT(FortuneFlowerHandler::DealCoinChange(), ElementsAre(Coin1, DreamAlbum));
    Wait(1);
    EXPECT_THAT(FortuneFlowerHandler::DealCoinChange(), ElementsAre(Coin1, Coin1));  // one card for each event
    EXPECT_TRUE(FortuneFlowerHandler::DealCollectDreamAlbum(DreamAlbum));
    EXPECT_FALSE(FortuneFlowerHandler::DealCollectDreamAlbum(DreamAlbum));
    EXPECT_EQ(Bag(23), 1);
    TakeLines();
}

TEST_F(FlowerTest, TheFirstFlowerOfAllBearsAtOnce) {
    EXPECT_TRUE(FortuneFlowerHandler::GuideNewUser());
    // Asking again still says yes, but must not add five more coins to those checked below.
    EXPECT_TRUE(FortuneFlowerHandler::GuideNewUser());
    EXPECT_EQ(FortuneFlowerHandler::DealCoinChange(), Rewards(5, Coin1));
    EXPECT_TRUE(FortuneFlowerHandler::CheckPlayNewUserGuide());
    EXPECT_FALSE(FortuneFlowerHandler::CheckPlayNewUserGuide());
    // A new round with another flower: the gift for a new user does not come back.
    Flower().ResetOnStart(Data::FortuneFlower::FlowerType::Lily);
    Flower().Join();
    EXPECT_FALSE(FortuneFlowerHandler::GuideNewUser());
}

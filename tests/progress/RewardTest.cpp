/*
 * Hands out rewards and checks where they land and where they stop. DoReward sends an item to the
 * coins, the bullets or the bag, and Has looks it up in the save itself and not through the
 * managers. Coins have two numbers, what the player owns and what the counters show, and the
 * second may lag behind. The other tests go to the limits of coins, extra moves, timed items and
 * first stocks.
 */
#include "core/store/records/BulletData.h"
#include "core/store/records/CurrencyData.h"
#include "play/flow/PlayCoins.h"
#include "progress/bullet/BulletDataManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/BoosterHandler.h"
#include "progress/handler/CommonHandler.h"
#include "progress/quest/DailyTaskDataManager.h"
#include "tests/progress/ProgressTest.h"

using Data::Currency::CurrencyDataManager;
using Handler::CommonHandler;
using testing::ElementsAre;

namespace {

class RewardTest : public ProgressTest {
protected:
    // The sums in the tests begin at 0, whatever a new player is given.
    RewardTest() { CurrencyDataManager::Instance()->SetCoinNum(0); }
};

// What the player has, wherever the item lives.
int Has(int item) {
    const Store::StoreRoot& save = *Store::StoreRoot::Inst;
    switch (item) {
        case 1: return save.Currency.CoinNum;
        case 2: return save.Bullet.SmallBombCount;
        case 3: return save.Bullet.ChainBombCount;
        case 4: return save.Bullet.ElfBombCount;
        case 5: return save.Bullet.LaserBombCount;
        default: return save.Currency.CurrencyBag->Get(item);
    }
}

}  // namespace

TEST_F(RewardTest, EveryItemGoesWhereItBelongs) {
    struct Case {
        int id, num, lands, count;
    };
    // The order counts: item 12 adds its 5 to the 50 coins of the row before, which makes 55. Item
    // 4 stops at 99 and item 26 at 1, while 999 and 10001 leave nothing in the bag.
    const Case cases[] = {
        {1, 50, 1, 50}, {12, 5, 1, 55}, {2, 3, 2, 3},   {3, 1, 3, 1},     {4, 1000, 4, 99},     {5, 2, 5, 2},
        {24, 7, 24, 7}, {26, 2, 26, 1}, {23, 1, 23, 1}, {999, 1, 999, 0}, {10001, 1, 10001, 0},
    };
    for (const Case& each : cases) {
        CommonHandler::DoReward(each.id, each.num);
        EXPECT_EQ(Has(each.lands), each.count) << "item " << each.id;
    }
    for (int retired : {13, 14, 15, 16}) {
        // With a row and room for 99 the items could be held, so it is not a limit that keeps them
        // at 0.
        Add<Config::ConfItem>(retired).Max = 99;
        CommonHandler::DoReward(retired, 60);
        EXPECT_EQ(Has(retired), 0);
    }
    // One line for each of the four, and none for the items in the table above.
    EXPECT_THAT(TakeLines(), ElementsAre("关前道具已经删去", "关前道具已经删去", "关前道具已经删去", "关前道具已经删去"));
}

// A chest waits for the map; what is in it pays for a level before.
TEST_F(RewardTest, WonCoinsCanBeSpentBeforeTheCountersShowThem) {
    auto& purse = *CurrencyDataManager::Instance();
    purse.SetCoinNum(810);
    // The player now owns 930 while the counters still show 810. Paying goes by what is owned.
    purse.AddCoinNum(120);
    EXPECT_EQ(purse.ViewCoinNum(), 810);
    EXPECT_TRUE(Logic::Play::PlayCoins::CanPay(930));
    // Leaves 30 coins. The counter would fall to -90 and stops at 0.
    purse.SubCoinNum(900);
    EXPECT_EQ(purse.ViewCoinNum(), 0);
    // Returns what was really added: the counter may rise to the 30 that are owned and no further.
    EXPECT_EQ(purse.AddViewCoinNum(120), 30);
    EXPECT_EQ(purse.AddViewCoinNum(120), 0);  // shown twice by mistake
    EXPECT_EQ(purse.ViewCoinNum(), 30);
}

TEST_F(RewardTest, ExtraMovesStopAtNineAndNeverTakeAny) {
    // 8 and 3 would make 11 and stop at 9. A player who already has 12 keeps them and gets none,
    // so the number of new moves is 0 and not -3.
    for (auto [held, won, after] : {std::array{5, 3, 8}, {8, 3, 9}, {9, 3, 9}, {12, 3, 12}}) {
        CurrencyDataManager::Instance()->SetCurrency(20, held);
        CommonHandler::DoReward(20, won);
        EXPECT_EQ(Bag(20), after);
        EXPECT_EQ(Data::Task::DailyTaskDataManager::Instance()->NewAddMoveNum, after - held);
    }
}

TEST_F(RewardTest, NobodyPaysForABoosterThatTheBagRefuses) {
    CurrencyDataManager::Instance()->SetCoinNum(500);
    EXPECT_FALSE(Handler::BoosterHandler::BuyBoosterByCoin(Data::Booster::BoosterDataDefine::GameStartEffect::Elf, 300));
    // The 300 coins could be paid, so it is the bag that refuses, and it must do so before any
    // coins are taken.
    EXPECT_EQ(Has(1), 500);
    EXPECT_EQ(TakeLines().size(), 1u);
}

TEST_F(RewardTest, CoinsKnowTheirLimits) {
    auto& currency = *CurrencyDataManager::Instance();
    currency.SetCoinNum(1'999'999'998);
    // The plain sum, 3'999'999'998, doesn't fit into a 32-bit int, so the limit has to be applied
    // before the sum can overflow.
    currency.AddCoinNum(2'000'000'000);
    EXPECT_EQ(currency.CoinNum(), 2'000'000'000);
    currency.SubCoinNum(2'000'000'000);
    // Taking 10 from nothing leaves 0 and makes no debt.
    currency.SubCoinNum(10);
    EXPECT_EQ(currency.CoinNum(), 0);
}

TEST_F(RewardTest, TimeOfAnItemAddsUp) {
    auto& currency = *CurrencyDataManager::Instance();
    Engine::DateTime now = Engine::Clock::Now();
    currency.AddCurrencyTime(24, 30);
    currency.AddCurrencyTime(24, 60);
    // The second time is added to the end of the first and not to the present: 30 + 60 = 90
    // minutes.
    EXPECT_EQ(currency.GetCurrencyEndTime(24), now.AddSeconds(90 * 60));
    Engine::Clock::SetNow(now.AddSeconds(100 * 60));
    EXPECT_FALSE(currency.CheckCurrencyIsInEndTime(24));
    // The old end, at 90 minutes, has passed. The new hour starts from now, so it ends at 160 and
    // not at 150.
    currency.AddCurrencyTime(24, 60);
    EXPECT_EQ(currency.GetCurrencyEndTime(24), now.AddSeconds(160 * 60));
}

TEST_F(RewardTest, BulletsOpenOnceWithAFirstStock) {
    auto& bullets = *Data::Bullet::BulletDataManager::Instance();
    bullets.UpdateForLv(11);
    EXPECT_TRUE(bullets.BulletPanelUnlock());
    EXPECT_EQ(Has(2), 0);
    bullets.UpdateForLv(17);
    // The same level again must not give the first stock twice. At level 17 three kinds have
    // theirs, and item 5 still has none.
    bullets.UpdateForLv(17);
    EXPECT_EQ((std::array{Has(2), Has(3), Has(4), Has(5)}), (std::array{3, 2, 2, 0}));
}

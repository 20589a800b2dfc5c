/*
 * Plays the phone's store towards ShopHandler and checks what reaches the save. The fixture fills
 * the shop tables, restarts the game on them and connects a store; a test then starts an order and
 * gives the store's answer itself through Paid or BuyFail. Complete lets the store close the
 * transaction, while Pending keeps it open to be reported again. Purchases that were paid but not
 * handed out wait in PaidProducts, and SuccessProduct is the one whose turn is next.
 */
#include <sys/resource.h>

#include <csignal>

#include "core/store/records/ActivityData.h"
#include "core/store/records/AnalyzeData.h"
#include "core/store/records/BulletData.h"
#include "core/store/records/CurrencyData.h"
#include "device/Memory.h"
#include "device/Messages.h"
#include "device/libraries/Libraries.h"
#include "events/activity/ActivityDataManager.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/ShopHandler.h"
#include "progress/level/LevelDataManager.h"
#include "tests/progress/ProgressTest.h"

using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::Currency::CurrencyDataManager;
using Data::Shop::BuyScene;
using Data::Shop::OfferType;
using Data::Shop::ProductIds;
using Data::Shop::ShopDataManager;
using Handler::ShopHandler;
using Message::MessageCmd;
using Message::Messager;
using testing::ElementsAre;

namespace {

constexpr auto Complete = ShopHandler::PurchaseProcessingResult::Complete;
constexpr auto Pending = ShopHandler::PurchaseProcessingResult::Pending;
constexpr auto FromShop = ShopHandler::BuySourceEnum::BuySourceShop;

class ShopTest : public ProgressTest {
protected:
    ShopTest() {
        // Rewards are pairs of id and count. Here 1 is coins, 26 the right to play without ads,
        // and 10001 the item group below, whose content is given in its place.
        const std::pair<const char*, std::vector<Config::ConfigIdCount>> products[] = {
            // clang-format off
            {"coins", {{1, 100}}}, {"chest", {{10001, 1}}}, {ProductIds::Festival, {{1, 5}}}, {ProductIds::RemoveAds, {{26, 1}}},
            {ProductIds::RemoveAdsCheaper, {{26, 1}}}, {"empty", {}},
            // clang-format on
        };
        // Rows are numbered from 1 in the order of the table, so the chest is row 2, which a later
        // test looks up by that number.
        int id = 0;
        for (const auto& [product, reward] : products) {
            auto& row = Add<Config::ConfAndroidShop>(++id);
            row.ProductId = product;
            row.Reward = reward;
        }
        Add<Config::ConfItemGroup>(10001).Reward = {{1, 10}, {2, 3}, {20, 15}};
        AddOffer(1, OfferType::NormalOffer, 1);
        AddOffer(2, OfferType::Halloween, 1000);
        AddOffer(3, OfferType::Christmas, 2000);
        Restart();
        // Counted from zero, so that the sums in the tests are the rewards alone.
        Saved().Currency.CoinNum = 0;
        // The phone's store takes every order. Its answers wait for a frame that never comes: the tests give their own.
        Device::Memory::Get() = {};
        Device::AddStore();
        Device::AddAnalytics();
        Varnholt::Orvik::Analytics::Runtime::GameAnalytics::Init();
        Platform::Purchase::PurchaseMgr::Instance()->PostInit();
        Device::DeliverMessages();
    }
    // Drops what the store still has queued, so that it can't reach the next test.
    ~ShopTest() override { Device::ForgetMessages(); }
    static void AddOffer(int id, OfferType type, int coins) {
        auto& offer = Add<Config::ConfShopOffer>(id);
        offer.Type = type;
        offer.Reward = {{1, coins}};
    }
    // Opens an activity directly in the save, whatever the calendar says.
    static void Run(ActivityType type) {
        auto event = Pool::Make<Data::Activity::OneActivityData>();
        event->State = ActivityState::Opening;
        Saved().Activity.SimpleActivityData->Set(type, event);
    }
    static std::vector<std::string> Listed() {
        std::vector<std::string> ids;
        for (const auto& product : ShopHandler::GetShopData()) ids.push_back(product.ProductId);
        return ids;
    }

    static void Order(const std::string& product) { ShopHandler::BuyProduct(product, FromShop, {}, BuyScene::Common); }
    static ShopHandler::PurchaseProduct Product(const std::string& id, const std::string& transaction) {
        return {{id}, {}, transaction, {}};
    }
    // Needs no Order before it, since a payment may also come when nobody waits.
    static auto Paid(const std::string& product, const std::string& transaction) {
        return ShopHandler::BuySuccess(Product(product, transaction));
    }
    static int Coins() { return Saved().Currency.CoinNum; }
};

}  // namespace

// The transaction decides, not the product. t1 is answered Complete again so that the store closes
// it, yet it adds nothing, even after a restart. t2 is another purchase of the same product and
// raises 100 to 200.
TEST_F(ShopTest, WhatIsPaidIsGivenOnce) {
    Order("coins");
    EXPECT_EQ(Paid("coins", "t1"), Complete);
    EXPECT_EQ(Coins(), 100);
    EXPECT_EQ(Paid("coins", "t1"), Complete);  // the store missed the answer
    EXPECT_EQ(Coins(), 100);

    Restart();
    EXPECT_EQ(Coins(), 100);
    EXPECT_EQ(Paid("coins", "t1"), Complete);
    EXPECT_EQ(Coins(), 100);
    EXPECT_EQ(Paid("coins", "t2"), Complete);  // paid later, while nobody waited
    EXPECT_EQ(Coins(), 200);
    EXPECT_EQ(ShopDataManager::Instance()->GetProductBuyCount("coins"), 2);
}

TEST_F(ShopTest, WhatThePlayerWaitsForComesBeforeWhatWasPaidLate) {
    Saved().Shop.PaidProducts = {{"chest", "t1", "", {}}};
    Order("coins");
    EXPECT_EQ(Paid("coins", "t2"), Complete);
    // The chest would add 10 coins of its own, so 100 means that it still waits.
    EXPECT_EQ(Coins(), 100);
    ASSERT_TRUE(ShopHandler::SuccessProduct());
    EXPECT_EQ(ShopHandler::SuccessProduct()->ProductId, "chest");
}

TEST_F(ShopTest, APurchaseThatIsNotOnTheDiskStaysOpenInTheStore) {
    // A write beyond the size limit raises this signal, which would end the process. When it is
    // ignored, the write just fails.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit before;
    getrlimit(RLIMIT_FSIZE, &before);
    rlimit full = before;
    // Only the soft limit is lowered, since an ordinary process can't raise its hard limit again.
    // It holds for the whole process, so the answers are checked after the old limit is back.
    full.rlim_cur = 1000;  // too little for a save
    setrlimit(RLIMIT_FSIZE, &full);
    auto answer = Paid("coins", "t1"), again = Paid("coins", "t1");
    setrlimit(RLIMIT_FSIZE, &before);
    TakeLines();
    EXPECT_EQ(answer, Pending);
    EXPECT_EQ(again, Pending);
    // The coins are in memory once, although t1 was reported twice and both answers were Pending.
    EXPECT_EQ(Coins(), 100);

    Restart();  // nothing of it is left, and the store reports it again
    Saved().Currency.CoinNum = 0;
    EXPECT_EQ(Paid("coins", "t1"), Complete);
    EXPECT_EQ(Coins(), 100);
}

TEST_F(ShopTest, AProductThatHoldsNothingYetStaysOpenToo) {
    EXPECT_EQ(Paid("empty", "t1"), Pending);
    EXPECT_EQ(Paid("unknown", "t2"), Pending);
    // The chest's own row stays, but the group it points to is gone, so there is nothing to give.
    Config::ConfItemGroup::Data.Remove(10001);
    EXPECT_EQ(Paid("chest", "t3"), Pending);
    EXPECT_EQ(TakeLines().size(), 3u);
}

TEST_F(ShopTest, AChestBringsAllOfItsGroup) {
    Saved().Currency.CurrencyBag->Set(20, 8);
    EXPECT_EQ(Paid("chest", "t1"), Complete);
    EXPECT_EQ(Coins(), 10);
    EXPECT_EQ(Saved().Bullet.SmallBombCount, 3);
    EXPECT_EQ(Bag(20), 23);
}

// One product stands for all seasonal offers. It brings what was chosen, also when it
// is paid after the player has looked at another.
TEST_F(ShopTest, ASeasonalOfferBringsWhatWasChosen) {
    Run(ActivityType::HalloweenOffer);
    Run(ActivityType::ChristmasOffer);
    ShopHandler::BuyOfferDirect(FromShop, OfferType::Halloween);  // pays later
    ShopHandler::BuyOfferDirect(FromShop, OfferType::Christmas);
    auto bundle = Product(ProductIds::Festival, "t1");
    // The second order is refused because the first one already holds the product. So t1 pays for
    // Halloween with 1000 coins, and not for Christmas, the last one ordered, which would bring
    // 2000.
    ShopHandler::BuyFail(bundle, {7, "item_already_owned", ShopHandler::PurchaseErrorReason::DuplicateTransaction});
    EXPECT_EQ(ShopHandler::BuySuccess(bundle), Complete);
    EXPECT_EQ(Coins(), 1000);

    // A fresh choice of Halloween counts for t2: another 1000 makes 2000.
    ShopHandler::BuyProduct(*ShopHandler::GetFestivalOfferProduct(OfferType::Halloween), FromShop);
    EXPECT_EQ(Paid(ProductIds::Festival, "t2"), Complete);
    EXPECT_EQ(Coins(), 2000);
}

// ... and still does when the days of the offer are over.
TEST_F(ShopTest, AnOfferThatIsPaidLateBringsWhatWasShown) {
    Run(ActivityType::HalloweenOffer);
    ShopHandler::BuyOfferDirect(FromShop, OfferType::Halloween);
    ShopHandler::BuyFail(Product(ProductIds::Festival, ""),
                         {0, "payment_pending", ShopHandler::PurchaseErrorReason::ExistingPurchasePending});
    // With the activity gone and the game restarted, only what was saved with the order can tell
    // that 1000 coins are due.
    Saved().Activity.SimpleActivityData->Clear();
    Restart();
    EXPECT_EQ(Paid(ProductIds::Festival, "t1"), Complete);
    EXPECT_EQ(Coins(), 1000);
}

TEST_F(ShopTest, TheListKnowsWhatThePlayerHas) {
    EXPECT_THAT(Listed(), ElementsAre("coins", "chest", ProductIds::Festival, ProductIds::RemoveAds, "empty"));
    // Once granted, the discount isn't taken back by false. The cheaper product takes the place of
    // the other in the list, and owning the right removes both.
    ShopDataManager::Instance()->SetAdRemoveDiscount(true);
    ShopDataManager::Instance()->SetAdRemoveDiscount(false);
    EXPECT_THAT(Listed(), ElementsAre("coins", "chest", ProductIds::Festival, ProductIds::RemoveAdsCheaper, "empty"));
    Paid(ProductIds::RemoveAdsCheaper, "t1");
    EXPECT_THAT(Listed(), ElementsAre("coins", "chest", ProductIds::Festival, "empty"));
}

// Paid while nobody waited, it comes with the next look at the map. Until then a second tap costs nothing.
TEST_F(ShopTest, WhatIsPaidAndNotHandedOutIsNotSoldAgain) {
    // One purchase is allowed, and the paid chest that waits below already counts as that one, so
    // it leaves the list.
    Config::ConfAndroidShop::Data[2].LimitTimes = 1;
    Restart();
    Saved().Currency.CoinNum = 0;
    Saved().Shop.PaidProducts = {{"coins", "t1", "", {}}, {ProductIds::RemoveAds, "t2", "", {}}, {"chest", "t3", "", {}}};
    ShopDataManager::Instance()->SetAdRemoveDiscount(true);  // the other bundle with the same right
    EXPECT_TRUE(CurrencyDataManager::Instance()->CheckRemoveAdRights());
    EXPECT_THAT(Listed(), ElementsAre("coins", ProductIds::Festival, "empty"));
    // Each tap hands out the waiting purchase of its own product: the right once, and 100 coins.
    // The chest, which nobody tapped, is next.
    ShopHandler::BuyRemoveAdRightDirect(FromShop);
    Order("coins");
    EXPECT_EQ(Bag(26), 1);
    EXPECT_EQ(Coins(), 100);
    EXPECT_EQ(ShopHandler::SuccessProduct()->ProductId, "chest");
}

TEST_F(ShopTest, APaymentThatComesLateLeavesTheOneUnderWayAlone) {
    int answers = 0;
    Engine::Delegate<void()> answered([&] { ++answers; });
    // The message must come for the product that was ordered and not for the late chest. The
    // listener uses a local counter, so it is removed before the test ends.
    Messager::Add(MessageCmd::ReceiveBuyResult, answered);
    Order("coins");
    Paid("chest", "t1");
    EXPECT_EQ(answers, 0);
    Paid("coins", "t2");
    EXPECT_EQ(answers, 1);
    Messager::Remove(MessageCmd::ReceiveBuyResult, answered);
}

TEST_F(ShopTest, TheOfferWithoutAdsComesOnItsDays) {
    auto& shop = *ShopDataManager::Instance();
    Saved().Analyze.TodayTotalInter = 3;
    std::vector<int> days;
    for (int day = 0; day <= 20; ++day) {
        Saved().Shop.AdRemoveDay = day;
        if (ShopHandler::CheckNeedPopAdRemove()) days.push_back(day);
    }
    // Days 3, 7 and 14, and from there every third day as far as the loop goes.
    EXPECT_THAT(days, ElementsAre(3, 7, 14, 17, 20));
    // The day is still 20, which brought the offer a moment ago, so the lower count alone refuses
    // it.
    Saved().Analyze.TodayTotalInter = 2;
    EXPECT_FALSE(ShopHandler::CheckNeedPopAdRemove());

    ShopHandler::EnterGame();
    // The win is reported while CurLevel is still one less than next: with 199 the price stays,
    // with 200 the discount comes.
    for (auto [next, isCheaper] : {std::pair{200, false}, {201, true}}) {
        Saved().LevelStage.CurLevel = next - 1;
        ShopHandler::UpdateForGameWin();
        EXPECT_EQ(shop.AdRemoveDiscount(), isCheaper);
    }
}

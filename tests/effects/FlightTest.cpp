/*
 * Checks how coins, items and rewards fly across the screen, and the reward page that sends them
 * off. FlightTest gives the player 1000 coins, names one landing place for coins and one for
 * items, and listens for the two messages that report a coin gain and a landing on the play
 * button. RewardTest adds the page itself: a test opens it, lets time run, taps, and then looks at
 * the effects, the counter and the landings. Time moves only through Run, so the seconds between
 * two checks decide what is seen.
 */
#include "core/store/StoreRoot.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/UiRect.h"
#include "progress/currency/CurrencyDataManager.h"
#include "tests/effects/PfxTest.h"
#include "ui/effects/RewardArrangement.h"
#include "ui/effects/RewardFlyPage.h"

using Data::Currency::CurrencyDataManager;
using Logic::FlyPfx::FlyPage;
using Logic::FlyPfx::FlyPfxManager;
using Logic::FlyPfx::FlyPos;
using Message::MessageCmd;
using Message::Messager;
using testing::ElementsAre;
using testing::HasSubstr;
using UI::CommonReward::ChestKelvorType;
using UI::CommonReward::FlyRewardData;
using UI::CommonReward::ManyCommonReward;
using UI::CommonReward::OneCommonReward;

namespace {

class FlightTest : public PfxTest {
protected:
    FlightTest() {
        Store::StoreRoot::Inst = std::make_unique<Store::StoreRoot>();
        CurrencyDataManager::Create();
        CurrencyDataManager::Instance()->SetCoinNum(0);
        CurrencyDataManager::Instance()->AddCoinNum(1000);  // of which nothing is shown yet
        // Both handlers point into this fixture and stay registered until the base destructor
        // calls Messager::Clear.
        Messager::Add(MessageCmd::RefreshCoinNumByPlimsel, this, &FlightTest::NoteCoins);
        Messager::Add(MessageCmd::PlayBtnReaction, this, &FlightTest::NoteLanding);
        coins = Node::Create("Coins");
        coins->SetLocalPosition({-3, 8});
        Flights().AddTransform(FlyPos::Coin, FlyPage::GameLevel, *coins);
        Node* play = Node::Create("Play");
        play->SetLocalPosition({0, -7});
        Flights().AddTransform(FlyPos::Item, FlyPage::GameLevel, *play);
    }
    ~FlightTest() override {
        CurrencyDataManager::Destroy();
        Store::StoreRoot::Inst = nullptr;
    }
    static FlyPfxManager& Flights() { return *FlyPfxManager::Instance(); }
    // How many of these are seen now.
    int Count(std::string_view name) const {
        // Nodes that are switched off are left out, so an effect that is over does not count even
        // if its node still hangs under the parent.
        auto nodes = Effects().DefaultParent()->Children();
        return static_cast<int>(
            std::ranges::count_if(nodes, [&](Node* node) { return node->Name() == name && node->IsActive(); }));
    }
    void NoteCoins(int before, int gain, float step, float delay) {
        // Kept as four floats in one list, so that a single ElementsAre checks the whole message.
        counted = {static_cast<float>(before), static_cast<float>(gain), step, delay};
    }
    void NoteLanding() { ++landed; }

    Node* coins;
    std::vector<float> counted;
    int landed = 0;
};

class RewardTest : public FlightTest {
protected:
    void Open(const FlyRewardData& data) {
        FlyRewardData opened = data;
        // Goes into the copy and replaces a callback that the caller may have set.
        opened.CallBack = [this] { ++isOver; };
        UI::UIManager::Instance()->OpenPage(UI::UIType::RewardFly, {opened});
    }
    void Tap() { Page().GetNode().GetBelow<Engine::Button>()->Clicked(); }
    static UI::RewardFly::RewardFlyPage& Page() {
        return *UI::UIManager::Instance()->GetPage<UI::RewardFly::RewardFlyPage>(UI::UIType::RewardFly);
    }
    static bool IsOpen() { return UI::UIManager::Instance()->CheckPageIsOpening(UI::UIType::RewardFly); }

    // A count and not a flag, so that a callback made twice shows as 2.
    int isOver = 0;
};

std::shared_ptr<OneCommonReward> One(int id, int num) {
    auto reward = std::make_shared<OneCommonReward>();
    reward->Id = id;
    reward->Num = num;
    return reward;
}

}  // namespace

TEST_F(FlightTest, CoinsFlyInStepWithTheirFlashesAndTheCounter) {
    EXPECT_FLOAT_EQ(Flights().FlyCoinPfx({}, {-3, 8}, 25), 2.5f);
    // The message comes at once, before time has run. It counts up from 0, which is what the
    // player sees, and not from the 1000 owned.
    EXPECT_THAT(counted, ElementsAre(0, 25, testing::FloatEq(0.14f), 0.5f));
    Run(0.2f);
    EXPECT_EQ(Count("CoinPfx"), 2);
    Run(0.4f);
    EXPECT_EQ(Count("CoinArrivePfx"), 1);
    Run(1.6f);
    EXPECT_EQ(Count("CoinPfx"), 0);

    EXPECT_FLOAT_EQ(Flights().FlyCoinPfx({}, {-3, 8}, 1), 0.7f);
}

TEST_F(FlightTest, ItemsFlyOneByOneAndACloseStopsThem) {
    struct Case {
        int id, num;
        const char* icon;
        int flown;
    };
    // The number flown has a limit that depends on the item: 15 of id 1 fly as 10 and 8 of id 3
    // fly as 5, while 7 of id 12 stay 7. Id 999 and a count of 0 send nothing.
    const Case cases[] = {{12, 7, "CoinPfx", 7},
                          {1, 15, "CoinPfx", 10},
                          {3, 8, "GetBulletChainPfx", 5},
                          {999, 1, "CoinPfx", 0},
                          {2, 0, "CoinPfx", 0}};
    for (const Case& each : cases) {
        int arrived = 0;
        float landing = Flights().ShowFlyPfxForItem(each.id, each.num, {}, {2, 2}, 0.3f, true, 0.1f, [&] { ++arrived; });
        // With nothing to send, the 0.1 passed in comes straight back as the landing time.
        EXPECT_FLOAT_EQ(landing, each.flown > 0 ? 0.7f : 0.1f);
        Run(0.5f);
        // Items leave one after another, so after half a second at most 3 are in sight, however
        // many are to fly.
        EXPECT_EQ(Count(each.icon), std::min(each.flown, 3));
        Run(2.5f);
        EXPECT_EQ(arrived, each.flown);
    }
    int arrived = 0;
    Flights().ShowFlyPfxForItem(3, 5, {}, {2, 2}, 0.3f, false, 0, [&] { ++arrived; });
    Run(0.2f);
    // Comes at 0.2 s, before the first landing. The two seconds after it would be enough for
    // landings, so a flight left over would call back.
    Flights().RemoveAllFlyPfx();
    Run(2);
    EXPECT_EQ(arrived, 0);
}

TEST_F(FlightTest, TheTargetNamedLastCountsWhileItIsThere) {
    Node *first = Node::Create("First"), *second = Node::Create("Second");
    Flights().AddTransform(FlyPos::Coin, FlyPage::ShopMain, *first);
    Flights().AddTransform(FlyPos::Coin, FlyPage::ShopMain, *second);
    // A second target for the same place and page does not displace the first. Removing that page
    // once uncovers the coins of GameLevel, which were named earlier.
    EXPECT_EQ(Flights().QueryTransform(FlyPos::Coin), first);
    Flights().RemoveTransform(FlyPos::Coin, FlyPage::ShopMain);
    EXPECT_EQ(Flights().QueryTransform(FlyPos::Coin), coins);
    coins->Destroy();
    // The destroyed node was not removed from the manager by name, yet the query must give null
    // and not a dead node.
    EXPECT_EQ(Flights().QueryTransform(FlyPos::Coin), nullptr);
    EXPECT_EQ(Flights().QueryTransform(FlyPos::None), nullptr);
}

TEST_F(FlightTest, ANewToastTakesThePlaceOfTheOldOne) {
    Flights().ShowNetworkErrorPfxInfo();
    Run(0.4f);
    Flights().ShowNetworkErrorPfxInfo();
    // Replacing works within one kind: the second network toast takes the place of the first,
    // while the common toast stands beside it.
    Flights().ShowToastPfxInfo(867);
    Run(0.6f);
    EXPECT_EQ(Count("NoInternetPfx"), 1);
    EXPECT_EQ(Count("CommonToastPfx"), 1);
    Run(2.1f);
    EXPECT_EQ(Count("NoInternetPfx") + Count("CommonToastPfx"), 0);
}

TEST_F(RewardTest, OneTapSendsTheRewardAndClosesThePage) {
    struct Case {
        int id, num;
        const char* flies;
        int landings;
    };
    // Landings count reactions of the play button. Three pieces of id 3 or 20 make one reaction
    // together; coins fly elsewhere, and id 24 pops up in place, so both make none.
    for (Case each :
         {Case{1, 120, "CoinPfx", 0}, {20, 3, "GameAddMovePfx", 1}, {3, 3, "FeedPetFood", 1}, {24, 1, "GetPropsPfx", 0}}) {
        isOver = landed = 0;
        Open({.Reward = One(each.id, each.num)});
        Tap();  // too early
        Run(0.4f);
        EXPECT_EQ(Count(each.flies), 0) << each.id;
        Tap();
        Run(0.14f);  // the button comes up first
        // A second tap while the page is already sending. If it were taken, isOver would be 2.
        Tap();
        Run(0.16f);
        EXPECT_EQ(isOver, 1);
        EXPECT_GE(Count(each.flies), 1) << each.id;
        Run(0.9f);
        EXPECT_FALSE(IsOpen());
        EXPECT_EQ(landed, each.landings) << each.id;
        // Lets the last effects end, so that they are not counted in the next case.
        Run(2);
    }
}

TEST_F(RewardTest, CoinsThatPopUpInPlaceCountToo) {
    Open({.Reward = One(1, 50), .ForceFloat = true});
    Run(0.8f);
    Tap();
    Run(0.2f);
    // No coin flies with ForceFloat, but the counter must still hear of the gain, or it would stay
    // behind the 50 coins won.
    EXPECT_EQ(Count("CoinPfx"), 0);
    EXPECT_THAT(counted, ElementsAre(0, 50, testing::Gt(0), testing::Gt(0)));
}

TEST_F(RewardTest, ExtraMovesAreShownAsManyAsTheyAre) {
    // Of these three amounts just 9 bears the TextMax mark; 16 is larger and goes without it.
    for (auto [moves, isMax] : {std::pair{3, false}, {9, true}, {16, false}}) {
        Open({.Reward = One(20, moves)});
        Node& count = *Page().GetNode().Find("Content/PanelGroup/RewardCoin/Entrance/Item/ItemIcon/TextAddMove");
        EXPECT_EQ(count.Child("TextNumber")->Get<Engine::Label>()->Text(), "+" + std::to_string(moves));
        EXPECT_EQ(count.Child("TextMax")->IsActive(), isMax) << moves;
        UI::UIManager::Instance()->CloseAll();
        Run(0.5f);
    }
}

TEST_F(RewardTest, WhatLeavesThePageBeginsAsLargeAsItWasShown) {
    // The width in world units. The page and the effects hang under different parents, so local
    // sizes could not be compared.
    auto widthOf = [](Node& icon) { return icon.World().xAxis.Length() * icon.Rect()->Width(); };
    for (int id : {3, 24}) {  // flies; pops up in place
        Open({.Reward = One(id, 1)});
        Run(0.8f);
        float shown = widthOf(*Page().GetNode().Find("Content/PanelGroup/RewardCoin/Entrance/Item/ItemIcon"));
        Tap();
        // Measured soon after the tap, while the icon should still have nearly its size on the
        // page; hence the tolerance of 15 %.
        Run(0.12f);
        Node* icon = Effects().DefaultParent()->Find(id == 3 ? "FeedPetFood/Main/Icon" : "GetPropsPfx/Pop/Cell/Icon");
        ASSERT_TRUE(icon);
        EXPECT_NEAR(widthOf(*icon) / shown, 1, 0.15f) << id;
        Run(2);
    }
}

TEST_F(RewardTest, AChestLaysItsRewardsOutInRowsAndSkipsWhatIsNeverShown) {
    auto reward = std::make_shared<ManyCommonReward>();
    // Seven ids, of which five get a cell.
    reward->Ids = {13, 1, 2, 3, 4, 14, 20};
    reward->Nums = {1, 50, 3, 3, 3, 1, 5};
    reward->DrawCardResults = {};
    Open({.Reward = reward, .Type = ChestKelvorType::Easter});
    Run(2.8f);
    Node& cells = *Page().GetNode().Find("Content/PanelGroup/ItemCreatePos");
    std::vector<float> places;
    for (Node* cell : cells.Children()) places.push_back(cell->LocalPosition().x);
    // Rows hold three cells, 310 apart, and a shorter row is centred: two cells stand half a step
    // from the middle, at -155 and 155.
    EXPECT_THAT(places, ElementsAre(-310, 0, 310, -155, 155));
    EXPECT_EQ(Page().GetNode().GetBelow<Engine::UiSkeletonPlayer>()->Current(0)->Name(), "box1");
    Tap();
    Run(1.8f);
    EXPECT_FALSE(IsOpen());
    EXPECT_TRUE(cells.Children().empty());
    // Four of the five rewards shown land on the play button; the coins of id 1 do not.
    EXPECT_EQ(landed, 4);
}

TEST_F(RewardTest, AChestThatWasClosedUntakenLeavesNothingForTheNext) {
    auto reward = std::make_shared<ManyCommonReward>();
    reward->Ids = {2, 3};
    reward->Nums = {1, 1};
    // Taken before the first opening and used through both rounds, so the page has to exist while
    // closed and keep its nodes.
    Node& cells = *Page().GetNode().Find("Content/PanelGroup/ItemCreatePos");
    for (int i = 0; i < 2; ++i) {
        Open({.Reward = reward, .Type = ChestKelvorType::Wood});
        Run(2);
        // Cells left from the first round would make 4 in the second.
        EXPECT_EQ(cells.Children().size(), 2);
        UI::UIManager::Instance()->CloseAll();
        Run(0.5f);
    }
}

TEST_F(RewardTest, AChestWithoutAListIsSkippedInsteadOfHoldingThePlayer) {
    // A chest type needs a ManyCommonReward, and this is a OneCommonReward. The page logs the
    // mistake, makes the callback and closes without a tap, so that whoever waits for the reward
    // goes on.
    Open({.Reward = One(1, 5), .Type = ChestKelvorType::Gold});
    Run(0.5f);
    EXPECT_THAT(Logged, ElementsAre(HasSubstr("error config")));
    EXPECT_EQ(isOver, 1);
    EXPECT_FALSE(IsOpen());
}

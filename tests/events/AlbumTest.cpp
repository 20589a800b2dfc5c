/*
 * Tests the card album from its unlocking to its rewards, with small tables of nine cards. Packs
 * are items in the bag: OpenPacks adds some and has the handler draw whatever lies there, which
 * fills groups first and then turns doubles into points, and points buy golden cards. The manager
 * keeps unlock state and cards, the handler does what the player clicks, and a view manager orders
 * the drawn cards for show. UpdateForGameWin and UpdateForEnterGame bring in the level that
 * everything waits for.
 */
#include "core/store/StoreManager.h"
#include "core/store/records/CurrencyData.h"
#include "events/album/DreamAlbumDataManager.h"
#include "events/album/DreamAlbumHandler.h"
#include "events/album/DreamAlbumViewManager.h"
#include "progress/handler/CommonHandler.h"
#include "tests/progress/ProgressTest.h"

using Config::ConfDreamAlbumItem;
using Data::DreamAlbum::DrawCardResult;
using Data::DreamAlbum::DreamAlbumDataManager;
using Data::DreamAlbum::DreamAlbumQuality;
using Data::Unlock::UnlockState;
using Handler::CommonHandler;
using Handler::DreamAlbumHandler;
using testing::ElementsAre;
using testing::Field;
using GroupState = Data::DreamAlbum::DreamAlbumGroupState;

namespace {

// An item like the packs, so it is counted with Bag.
constexpr int Points = 24;

// Two groups of two normal cards and a golden one, and a third that opens five levels later.
class AlbumTest : public ProgressTest {
protected:
    // Card ids are the group times ten plus the place, so 13 is the golden card of group 1.
    // GroupIndex falls as the group id rises (9, 8, 7), which makes the order of display differ
    // from that of the ids.
    AlbumTest() {
        for (int pack : {25, 27, 28}) Add<Config::ConfItem>(pack).Max = 99;
        auto& common = Add<Config::ConfDreamAlbumCommon>(0);
        common.UnlockLevel = 10;
        common.GoldCost = 30;
        common.Normal2Money = 10;
        common.Gold2Money = 20;
        for (int group : {1, 2, 3}) {
            Add<Config::ConfDreamAlbumGroup>(group).GroupIndex = 10 - group;
            Add<Config::ConfDreamAlbumGroup>(group).Reward = {1, 100};
            Add<Config::ConfDreamAlbumGroupUnlock>(group).UnlockLv = group == 3 ? 5 : 0;
            for (int place : {1, 2, 3}) {
                auto& card = Add<ConfDreamAlbumItem>(group * 10 + place);
                card.GroupId = group;
                card.GroupIndex = place;
                card.Quality = place == 3;
            }
        }
        auto& pool = Add<Config::ConfDreamAlbumPool>(1);
        pool.GroupList = {1, 2, 3};
        pool.NormalItmeID = 23;
        pool.GoldItmeID = 25;
        // The tables have to be full before this, so that the managers start over with them.
        Restart();
    }
    static DreamAlbumDataManager& Album() { return *DreamAlbumDataManager::Instance(); }
    // Level 11 is the first one past UnlockLevel. The state is then set by hand, which skips the
    // guide.
    static void Open() {
        Album().UpdateForGameWin(11);
        Album().DreamAlbumUnlock() = UnlockState::Unlock;
    }
    // Draws all packs in the bag, also those left from an earlier call: OpenPacks(0, 0) opens what
    // has been waiting.
    static std::vector<DrawCardResult> OpenPacks(int normal, int gold) {
        CommonHandler::AddPushReward(23, normal);
        CommonHandler::AddPushReward(25, gold);
        return DreamAlbumHandler::DoDrawCard({}, {});
    }
    static std::vector<GroupState> States() {
        return {Album().GetDreamAlbumGroupState(1), Album().GetDreamAlbumGroupState(2), Album().GetDreamAlbumGroupState(3)};
    }
};

}  // namespace

TEST_F(AlbumTest, OpensBehindItsLevelAndItsGroupsLater) {
    using enum GroupState;
    EXPECT_THAT(Album().ShowGroupIdInOrder(), ElementsAre(3, 2, 1));
    Album().UpdateForGameWin(10);
    EXPECT_EQ(Album().DreamAlbumUnlock(), UnlockState::Lock);
    Album().UpdateForGameWin(11);
    EXPECT_EQ(Album().DreamAlbumUnlock(), UnlockState::CanGuide);
    EXPECT_THAT(States(), ElementsAre(Unlock, Unlock, Lock));
    // Group 3 needs five levels more than the album, and 16 is past 10 + 5.
    Album().UpdateForEnterGame(16);
    EXPECT_THAT(States(), ElementsAre(Unlock, Unlock, Unlock));
}

TEST_F(AlbumTest, PacksWaitForTheAlbum) {
    EXPECT_TRUE(OpenPacks(2, 1).empty());
    EXPECT_EQ(Bag(23), 2);
    Open();
    EXPECT_EQ(OpenPacks(0, 0).size(), 3u);
    EXPECT_EQ(Bag(23) + Bag(25), 0);
}

TEST_F(AlbumTest, PacksFillGroupsFirstAndGivePointsThen) {
    Open();
    auto first = OpenPacks(2, 0);
    ASSERT_EQ(first.size(), 2u);
    EXPECT_NE(first[0].CardId / 10, first[1].CardId / 10);  // untouched groups come first
    // Four normal and two golden packs in all are just the six cards of the two open groups. No
    // point is given, so none was drawn twice.
    OpenPacks(2, 2);
    EXPECT_THAT(States(), ElementsAre(GroupState::Finish, GroupState::Finish, GroupState::Lock));
    EXPECT_EQ(Bag(Points), 0);

    // Now there are only doubles to draw: 10 points for the normal one and 20 for the golden one
    // make 30.
    auto second = OpenPacks(1, 1);
    EXPECT_THAT(second, ElementsAre(Field(&DrawCardResult::IsNew, false), Field(&DrawCardResult::IsNew, false)));
    EXPECT_EQ(Bag(Points), 30);
    EXPECT_FALSE(DreamAlbumHandler::DoClickExchangeGold());  // there is none to have
    // Group 3 opens, and with it a golden card is missing again. The 30 points are exactly
    // GoldCost, so card 33 comes and nothing is left.
    Album().UpdateForEnterGame(16);
    EXPECT_TRUE(DreamAlbumHandler::CanExchangeGold());
    EXPECT_TRUE(DreamAlbumHandler::DoClickExchangeGold());
    EXPECT_TRUE(Album().HasAlbumPhoto(33));
    EXPECT_EQ(Bag(Points), 0);
}

TEST_F(AlbumTest, AFullGroupPaysOnce) {
    Open();
    OpenPacks(4, 2);
    // Set to zero so that the 100 coins of the group's reward can be read off directly.
    Saved().Currency.CoinNum = 0;
    EXPECT_TRUE(Album().HasDreamAlbumPhotoNew());
    EXPECT_TRUE(DreamAlbumHandler::OnClickFinishDreamAlbumGroup(1));
    EXPECT_FALSE(DreamAlbumHandler::OnClickFinishDreamAlbumGroup(1));
    EXPECT_FALSE(DreamAlbumHandler::OnClickFinishDreamAlbumGroup(3));
    EXPECT_EQ(Saved().Currency.CoinNum, 100);
    EXPECT_FALSE(Album().IsDreamAlbumPhotoNew(11));
    // Takes card 11 away again. It is then the only normal card missing from the open groups, so
    // the next pack must bring it. The group is full a second time, but it has been paid.
    Album().AddAlbum(11, -1);
    EXPECT_EQ(OpenPacks(1, 0).front().CardId, 11);
    EXPECT_FALSE(DreamAlbumHandler::OnClickFinishDreamAlbumGroup(1));
}

TEST_F(AlbumTest, OneCardADayIsFree) {
    Album().UpdateForGameWin(11);
    // The free card is what turns this state into an unlocked album. The page then opens by itself
    // a single time.
    Album().DreamAlbumUnlock() = UnlockState::PreUnlock;
    EXPECT_TRUE(DreamAlbumHandler::DoClickTakeFreePhoto());
    EXPECT_TRUE(Album().IsUnlock());
    EXPECT_FALSE(DreamAlbumHandler::DoClickTakeFreePhoto());
    EXPECT_TRUE(DreamAlbumHandler::AutoOpenPhotoPage());
    EXPECT_FALSE(DreamAlbumHandler::AutoOpenPhotoPage());
    NextDay();
    EXPECT_TRUE(DreamAlbumHandler::DoClickTakeFreePhoto());
}

TEST_F(AlbumTest, ARestartDrawsTheSameCards) {
    Open();
    auto seed = Saved().DreamAlbum.RandomSeed;
    auto cards = [&](bool hasRestart) {
        // Each run starts from the same seed and an empty album, so it does not matter which of
        // the two is evaluated first.
        Saved().DreamAlbum.RandomSeed = seed;
        Saved().DreamAlbum.DreamAlbumPhotoBag->Clear();
        Album().Init();
        std::vector<int> drawn = {OpenPacks(1, 0).front().CardId};
        if (hasRestart) {
            // Without this the restart would lose the first card and how far the random numbers
            // had got.
            Store::StoreManager::Instance()->Save();
            Restart();
        }
        for (const auto& card : OpenPacks(2, 1)) drawn.push_back(card.CardId);
        return drawn;
    };
    EXPECT_EQ(cards(true), cards(false));
}

TEST_F(AlbumTest, TheBestCardsAreShownFirst) {
    Logic::DreamAlbum::DreamAlbumViewManager::Create();
    auto& queue = *Logic::DreamAlbum::DreamAlbumViewManager::Instance();
    using enum DreamAlbumQuality;
    queue.SetShowCardList({{11, true, Normal}, {12, false, Normal}, {13, true, Gold}, {21, true, Normal}, {23, false, Gold}});
    std::vector<int> shown;
    // The queue is shown from its back, so putting each card in front turns it into the order the
    // player sees. New cards come before known ones, then gold before normal, then the higher id:
    // 21 before 11, and the known golden 23 behind both.
    for (const auto& card : queue.ShowCardList()) shown.insert(shown.begin(), card.CardId);
    EXPECT_THAT(shown, ElementsAre(13, 21, 11, 23, 12));

    // Whoever waits for the end is called, and those before him too.
    std::string calls;
    queue.ShowCollectedCard(0.1f, [&] { calls += "a"; });
    queue.ShowCollectedCard(0.2f, [&] { calls += "b"; });
    // Time enough for both delays. Each callback is called once, the earlier one first.
    Frames(30);
    EXPECT_EQ(calls, "ab");
    // Created by hand above, so it has to be removed by hand, or the next test would find it.
    Logic::DreamAlbum::DreamAlbumViewManager::Destroy();
}

/*
 * Tests a picture of 25 places that is filled with pieces from the bag. GetFavoritePieces puts in
 * the pieces that wait and returns their places; the twelfth piece pays a first reward and the
 * last one the prize. The tests restart the game between visits, so progress and rewards already
 * paid must come back from the store.
 */
#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "events/jigsaw/JigsawPuzzleHandler.h"
#include "progress/currency/CurrencyDataManager.h"
#include "tests/events/EventTest.h"

using Data::JigsawPuzzle::JigsawPuzzleDataMgr;
using Handler::JigsawPuzzleHandler;

namespace {

constexpr int Piece = 21, Duplicate = 22, HalfwayItem = 20, Prize = 24;

class JigsawTest : public EventTest {
protected:
    JigsawTest() {
        for (int item : {Piece, Duplicate}) Add<Config::ConfItem>(item).Max = 99;
        Add<Config::ConfItemGroup>(10008).Reward = {{Prize, 1}};
        auto& common = Add<Config::ConfJigsawCommon>(0);
        common.RewardProgress = 12;
        common.Reward = {HalfwayItem, 2};
        // The round and the unlock come before StartGame, so that the event waits for its start
        // pop-up when Open checks for it.
        AddRound(1, ActivityType::JigsawPuzzle, 10, 17);
        Unlock(ActivityType::JigsawPuzzle);
        StartGame();
        Open(ActivityType::JigsawPuzzle);
    }
};

}  // namespace

TEST_F(JigsawTest, PiecesThatWereNeverPutInAreLostAtTheEnd) {
    Data::Currency::CurrencyDataManager::Instance()->AddCurrency(Piece, 25);
    // Eight days from the start lead past the round, but the pieces leave the bag only with the
    // restart below.
    PassDays(8);
    EXPECT_EQ(Bag(Piece), 25) << "the picture is still there";
    SaveAndRestart();
    EXPECT_EQ(State(ActivityType::JigsawPuzzle), None);
    EXPECT_EQ(Bag(HalfwayItem) + Bag(Prize) + Bag(Piece), 0);
}

TEST_F(JigsawTest, PiecesFillThePictureAndPayOnTheWay) {
    struct Visit {
        int pieces, placed, halfway, finished;
    };
    std::vector<int> places;
    // Only the first number is added on a visit; the others are totals. The twelfth piece pays two
    // items, a visit without pieces pays nothing again, and of the three pieces brought at 24 just
    // one still finds a place.
    for (const Visit& visit : {Visit{11, 11, 0, 0}, Visit{1, 12, 2, 0}, Visit{0, 12, 2, 0}, Visit{12, 24, 2, 0},
                               Visit{3, 25, 2, 1}, Visit{2, 25, 2, 1}}) {
        Data::Currency::CurrencyDataManager::Instance()->AddCurrency(Piece, visit.pieces);
        for (int place : JigsawPuzzleHandler::GetFavoritePieces()) places.push_back(place);
        EXPECT_EQ(JigsawPuzzleDataMgr::Instance()->CollectedPieces(), visit.placed);
        EXPECT_EQ(Bag(HalfwayItem), visit.halfway);
        EXPECT_EQ(Bag(Prize), visit.finished);
        SaveAndRestart();
    }
    // Sorted, the places must be exactly 1 to 25: none is given twice, even over the restarts.
    std::ranges::sort(places);
    ASSERT_EQ(places.size(), 25u);
    for (int place = 1; place <= 25; ++place) EXPECT_EQ(places[place - 1], place);
}

TEST_F(JigsawTest, DamagedNumbersLeaveAWholePicture) {
    constexpr int Damaged = 2'000'000'000;
    auto& round = Add<Config::ConfJigsawRound>(1);
    // The order runs backwards, so that a plain 1 to 25 could not pass for it below.
    for (int place = 25; place >= 1; --place) round.OrderList.push_back(place);
    auto& saved = Store::StoreRoot::Inst->JigsawPuzzle;
    saved.CollectedPieces = saved.Picture = Damaged;
    JigsawPuzzleDataMgr::Instance()->ChoosePicture(1);
    // Damaged after the picture is chosen, so that ChoosePicture cannot replace these values. The
    // oversized count must leave no free place, and the shown order must be the one from the
    // table.
    saved.OrderList = {Damaged, -Damaged};
    EXPECT_THAT(JigsawPuzzleHandler::GetFavoritePieces(), testing::IsEmpty());
    EXPECT_EQ(JigsawPuzzleHandler::GetCollectedPieces(), round.OrderList);
}

/*
 * Plays the end of a level whose moves are used up: the offer of more moves for coins, and what
 * follows when the player refuses. RunOut brings the board to the offer, then the tests act as the
 * player through LogicManager and read the outcome from the save, the game data and the player
 * stub of the board. Buying works only while the offer is open, so RunOut has to come first.
 */
#include <gtest/gtest.h>

#include "core/config/CommonTable.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/AnalyzeData.h"
#include "core/store/records/CurrencyData.h"
#include "play/flow/LogicManager.h"
#include "play/flow/PlayStateMachine.h"
#include "progress/record/AnalyzeDataManager.h"
#include "tests/play/Board.h"

namespace Logic {
namespace {

using PlayTest::Board;

// A level that has just run out of moves.
void RunOut(Board& board) {
    // Set before the switch, because with moves left the end of a round lets the game go on and no
    // offer appears.
    board.Play.MoveNum = 0;
    Play::PlayState::PlayStateMachine::Instance()->SwitchState(PlayStateType::GameEnd);
    board.Run();
}

TEST(ExtraMoves, BecomeDearerAsFarAsTheItemsAreThere) {
    struct Case {
        int bought;
        bool bombLock, laserLock;
        int price;
        bool hasBomb, hasLaser;
    };
    // The price climbs one step per purchase, but no further than there are unlocked items to add:
    // first the bomb, then the laser. Two purchases with the laser locked cost 20 and bring the
    // bomb alone. Five purchases with both locked still cost 10.
    for (auto [bought, bombLock, laserLock, price, hasBomb, hasLaser] : {
             Case{0, false, false, 10, false, false},
             {1, false, false, 20, true, false},
             {1, true, false, 10, false, false},
             {2, false, false, 30, true, true},
             {2, false, true, 20, true, false},
             {5, true, true, 10, false, false},
         }) {
        SCOPED_TRACE(testing::Message() << "bought " << bought << " times before, for " << price);
        Board board("R");
        // The price list is changed in the loaded table itself, after the board is set up and
        // before the offer is made.
        Config::ConfCommon::Data.Find(0)->OutmovesCoin = {10, 20, 30};
        board.Game.AddMoveCountByCoin = bought;
        board.Game.BombLock = bombLock;
        board.Game.LaserLock = laserLock;
        // A reference into the save: setting it fills the purse, and reading it later shows what
        // was really paid.
        int& coins = Store::StoreRoot::Inst->Currency.CoinNum;

        coins = 1000;
        EXPECT_FALSE(LogicManager::Instance()->OnClickAddMoveByCoin());  // nothing is offered
        RunOut(board);
        EXPECT_TRUE(board.Player.IsOffer());
        // One coin too few must neither buy nor close the offer, because the next click has to
        // succeed at exactly the price.
        coins = price - 1;
        EXPECT_FALSE(LogicManager::Instance()->OnClickAddMoveByCoin());
        coins = price;
        EXPECT_TRUE(LogicManager::Instance()->OnClickAddMoveByCoin());
        EXPECT_EQ(coins, 0);
        EXPECT_FALSE(board.Player.IsOffer());
        board.Run();
        EXPECT_EQ(board.Game.IsBombEnergyMax(), hasBomb);
        EXPECT_EQ(board.Game.IsLaserEnergyMax(), hasLaser);
    }
}

// How often the level has been reported as ended.
int Ends(Board& board) {
    // With the values set by the test below, one report adds 50 to the saved total. A total of 50
    // therefore means one report and 100 would mean two.
    constexpr int RoundMs = 50;
    // Run first, so that a report still waiting in the commands is counted as well.
    board.Run();
    EXPECT_TRUE(board.Play.IsGameEnd);
    return Store::StoreRoot::Inst->Analyze.TotalPerRoundTime / RoundMs;
}

TEST(ExtraMoves, WhoWantsNoneHasLostOnce) {
    // The plus turns each lambda into a plain function pointer. Two lambdas have different types
    // and could not share one list without it.
    for (bool (*refuse)() :
         {+[] { return LogicManager::Instance()->ForgiveAddMove(); }, +[] { return LogicManager::Instance()->GoHome(); }}) {
        Board board("R");
        board.Game.Round = 3;
        Data::Analyze::AnalyzeDataManager::Instance()->Local.PerRoundTimeGame = 100;
        RunOut(board);
        EXPECT_TRUE(refuse());
        EXPECT_EQ(Ends(board), 1);
        // Refusing again, or starting over from the settings, comes after the loss is already
        // booked and must not book it a second time.
        refuse();
        EXPECT_EQ(Ends(board), 1);
        LogicManager::Instance()->ReplayGameInGame(LogicManager::GameFrom::Setting, true);
        EXPECT_EQ(Ends(board), 1);
        EXPECT_FALSE(LogicManager::Instance()->OnClickAddMoveByCoin());  // too late
    }
}

}  // namespace
}  // namespace Logic

/*
 * Checks two market commands by the board, score and energy they leave: one removes a matched
 * group, the other drops clusters named by their group numbers.
 */
#include <gtest/gtest.h>

#include "play/flow/AddCmd.h"
#include "play/level/MarketCmds.h"
#include "tests/play/Board.h"
#include "tests/play/Recount.h"

namespace Logic::Play::PlayCmd {
namespace {

using PlayTest::Board;

TEST(Market, MatchesTurnOnlyClones) {
    Board board("R R R Clone Pot");
    Data::Play::Grid::ElementList group{&board.At(0, 0), &board.At(1, 0), &board.At(2, 0)};
    AddCmd<MarketEliminateColorCmd>(group, board.At(0, 0).HexPos, Data::Play::ItemColor::Red);
    board.Run();
    EXPECT_TRUE(board.Shows(". . . R Pot"));
    // The 3 matched bubbles give 10 points each; the clone that turned red adds none.
    EXPECT_EQ(board.Game.Score, 30);
    EXPECT_EQ(PlayTest::BoardFault(), "");
}

TEST(Market, LooseClustersFallForPointsAndTheBomb) {
    Board board(R"(
        R . G .
         . . .
        B B B .)");
    int id = board.At(0, 0).LinkGroupId;
    // The blue row hangs on nothing and falls as one group: 3 * 30 = 90 points and 1 bomb energy
    // for each bubble. No cluster has the number 999, so it is passed over.
    AddCmd<MarketRararaFallCmd>(std::vector{id, 999});
    board.Run();
    EXPECT_TRUE(board.Shows("R . G .\n . . .\n. . . ."));
    EXPECT_EQ(board.Game.Score, 90);
    EXPECT_EQ(board.Game.BombEnergy, 3);
    EXPECT_EQ(PlayTest::BoardFault(), "");
}

}  // namespace
}  // namespace Logic::Play::PlayCmd

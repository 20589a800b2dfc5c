/*
 * Checks the bookkeeping of a single game: energies, combo, score, puzzle pieces and letters in
 * GameDataManager, then moves and the choice of colors in PlayDataManager. The tests call the
 * managers directly and need the board just to have a game set up. Reload starts a new game in the
 * same manager, and what the last one collected must be gone after it.
 */
#include <gmock/gmock.h>

#include "play/model/PlayDataManager.h"
#include "tests/play/Board.h"

namespace Data::Play::Game {
namespace {

using PlayTest::Board;

TEST(GameData, KeepsItsCountersWithinBounds) {
    Board board("R");
    GameDataManager& game = board.Game;
    // Energy stops at 10 and at 0, so large steps in either direction may be passed without
    // checking first.
    game.AddBombEnergy(99);
    EXPECT_EQ(game.BombEnergy, 10);
    game.AddBombEnergy(-99);
    EXPECT_EQ(game.BombEnergy, 0);
    game.SetLaserEnergy(10);
    // The "last" value is the one before the latest change. Setting 10 reaches the maximum for the
    // first time. Adding 1 keeps 10, and now the value before was 10 too.
    EXPECT_FALSE(game.IsLastLaserEnergyMax());
    game.AddLaserEnergy(1);
    EXPECT_TRUE(game.IsLaserEnergyMax() && game.IsLastLaserEnergyMax());

    game.AddComboCount(4);
    // The running combo may drop back to 0, but the best one of the game stays.
    game.SetComboCount(0);
    EXPECT_EQ(game.MaxComboCount, 4);
    game.AddColorWeight(ItemColor::Indigo, 5);
    EXPECT_EQ(game.WeightOffset.Count(), 4);
}

TEST(GameData, OnlySomeGamesCountAScore) {
    Board board("R");
    for (auto [type, score] :
         {std::pair{GameType::Main, 30}, {GameType::Test, 30}, {GameType::Dc, 0}, {GameType::Sign, 0}, {GameType::Special, 0}}) {
        // Without a new game the 30 points of Main would carry over and Test would show 60.
        board.Game.Reload();
        board.Game.SetGameType(type);
        board.Game.AddScore(board.Game.CalcScore(3, AddScoreReason::Match));
        EXPECT_EQ(board.Game.Score, score) << static_cast<int>(type);
    }
}

TEST(GameData, ANewGameForgetsTheLastOne) {
    Board board("R");
    GameDataManager& game = board.Game;
    std::string id = game.GameId;
    game.AddPuzzle(PuzzleType::Unicorn, 2);
    game.AddPuzzle(PuzzleType::Jigsaw, 1);
    // PuzzleJigsaw counts pieces of both types together, 2 + 1, while GetPuzzleCount asks for one
    // type.
    EXPECT_EQ(game.PuzzleJigsaw, 3);
    game.InitWord(2);
    game.SetWord(2, true);
    // A word of two letters has the places 0 and 1. A place outside, such as -1 or 2, counts as
    // found and may be set without harm to the others. Place 1 is still open.
    EXPECT_TRUE(game.GetWordIsTrue(-1) && game.GetWordIsTrue(2) && !game.GetWordIsTrue(1));
    game.Reload();
    EXPECT_EQ(game.GetPuzzleCount(PuzzleType::Unicorn), 0);
    EXPECT_TRUE(game.IsWordAllTrue());
    EXPECT_NE(game.GameId, id);
    EXPECT_EQ(game.GameId.size(), 36u);
}

TEST(PlayData, CountsMovesAndWarns) {
    Board board("R");
    // The last argument chooses between setting and adding: 2 is set, then 3 are taken away, which
    // stops at 0 instead of -1. With true as the first argument the 10 has no effect.
    board.Play.ChangeMove(false, 2, true);
    board.Play.ChangeMove(false, -3, false);
    EXPECT_TRUE(board.Play.IsMoveUseUp());
    board.Play.ChangeMove(true, 10, true);
    EXPECT_EQ(board.Play.MoveNum, 0);
    std::vector<int> warnings;
    for (int moves = 0; moves < 8; ++moves) {
        board.Play.ChangeMove(false, moves, true);
        if (board.Play.IsMoveWarning()) warnings.push_back(moves);
    }
    // The warning comes at exactly 5 and 3 moves, not at each number below a limit, so 4 is
    // silent.
    EXPECT_THAT(warnings, testing::ElementsAre(3, 5));
}

TEST(PlayData, TwoColorCellsPickFromTheRangeOfTheLevel) {
    using enum ItemColor;
    const ItemColor range[] = {Green, Pink, Purple};
    // A color stands for its place among the colors of the game and is looked up in the range: Red
    // is the first and gives Green, Blue is the third and gives Purple. Green is the fourth, and
    // as the range has three entries it stays as it is.
    EXPECT_EQ(PlayDataManager::GetItemDescColor(Red | Blue, range), Green | Purple);
    EXPECT_EQ(PlayDataManager::GetItemDescColor(None, range), None);
    EXPECT_EQ(PlayDataManager::GetItemDescColor(Green, range), Green);  // no fourth place
}

}  // namespace
}  // namespace Data::Play::Game

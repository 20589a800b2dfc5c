/*
 * Brings games of each sort to the end of a round and checks what winning, losing or leaving
 * writes into the save. End sets the type of game, its mode and the moves left, enters the GameEnd
 * state and runs the board. With the goal reached the game is won. Otherwise it goes on while
 * moves are left, or stops at an offer that has to be declined before the loss counts. Progress,
 * coins and daily records are then read from the store.
 */
#include <gtest/gtest.h>

#include "core/config/LevelTables.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/AnalyzeData.h"
#include "core/store/records/CurrencyData.h"
#include "core/store/records/DailyChallengeData.h"
#include "core/store/records/LevelStageData.h"
#include "core/store/records/OtherData.h"
#include "events/challenge/DailyChallengeDataManager.h"
#include "play/flow/LogicManager.h"
#include "play/flow/PlayStateMachine.h"
#include "progress/level/SpecialLevelDataMgr.h"
#include "tests/play/Board.h"

namespace Logic {
namespace {

using namespace Data::Play::Game;
using PlayTest::Board;

Store::StoreRoot& Save() { return *Store::StoreRoot::Inst; }

// The round is over: the game is won, lost or goes on.
void End(Board& board, GameType type, int moves, GamePlayMode mode = GamePlayMode::Normal) {
    // Type, mode and moves are what the end of the round decides by, so they are set before the
    // state is entered. A test may call this twice on one board to play a further round.
    board.Game.SetGameType(type);
    board.Game.GamePlayMode = mode;
    board.Play.MoveNum = moves;
    Play::PlayState::PlayStateMachine::Instance()->SwitchState(PlayStateType::GameEnd);
    board.Run();
}

TEST(GameEnd, AWonMainLevelMovesThePlayerOn) {
    // Neither element is a goal of a normal level, so the game counts as won while they are still
    // on the board.
    Board board("Steel Puzzle+Devil");
    board.Game.Score = 100;
    End(board, GameType::Main, 7);
    EXPECT_TRUE(board.Player.IsWon());
    EXPECT_TRUE(board.Shows(". ."));
    // Each of the 7 moves left is worth 50, which is 350. With the 100 from before and the 30 and
    // 20 the sum is 500.
    EXPECT_EQ(board.Game.Score, 100 + 30 + 20 + 7 * 50);  // what was left fell, and the piece was taken
    EXPECT_EQ(Save().LevelStage.CurLevel, 1);
    EXPECT_EQ(Save().Analyze.PlayMainWinCountDay, 1);
}

TEST(GameEnd, ALostOneDoesNot) {
    Board board("R");
    End(board, GameType::Main, 0);
    // The checks stop the test here if there is no offer, since nothing after it would mean
    // anything.
    ASSERT_TRUE(board.Player.IsOffer());
    ASSERT_TRUE(board.Player.DeclineMoves());
    EXPECT_TRUE(board.Play.IsGameEnd);
    EXPECT_FALSE(board.Player.IsWon());
    EXPECT_EQ(Save().LevelStage.CurLevel, 0);
    EXPECT_FALSE(board.Player.DeclineMoves());  // once
}

TEST(GameEnd, TheDailyChallengeCountsTheDayAndItsCoins) {
    Board board("Steel");
    auto& calendar = *Data::DailyChallenge::DailyChallengeDataManager::Instance();
    // A reference, not a copy, so the number of finished days read at the end is the one after the
    // game.
    const auto& today = Save().DailyChallenge;
    // The challenge can be played for any day of the calendar, so the day has to be chosen before
    // the win can be booked on it.
    calendar.SelectOneDay(today.CurYear, today.CurMonth, today.CurDay);
    Save().Currency.CoinNum = 10;
    board.Game.Coins = 5;
    End(board, GameType::Dc, 3);
    // The 5 coins collected in the game are added to the 10 already saved.
    EXPECT_EQ(Save().Currency.CoinNum, 15);
    EXPECT_TRUE(calendar.GetOneDayCompleteData(today.CurYear, today.CurMonth, today.CurDay));
    EXPECT_EQ(today.TotalFinishDay, 1);
}

TEST(GameEnd, ASignInLevelCountsHoweverItEnds) {
    // Steel is no goal, so that level is won even with no moves left. The red bubble is one, so
    // the second level is lost.
    for (const char* rest : {"Steel", "R"}) {
        Board board(rest);
        Save().Other.SignDay = 1;
        Save().Other.CanSign = true;
        Save().Currency.CoinNum = 10;
        board.Game.Coins = 5;
        End(board, GameType::Sign, 0);
        // Only the lost game stops at the offer. It is not over until the player declines.
        if (board.Player.IsOffer()) board.Player.DeclineMoves();
        EXPECT_TRUE(board.Play.IsGameEnd);
        EXPECT_FALSE(Save().Other.CanSign);
        EXPECT_EQ(Save().Currency.CoinNum, 15);
    }
}

TEST(GameEnd, AWonWordLevelBringsTheNext) {
    Board board("R");
    Config::ConfWordInfo word;
    word.Word = "cat";
    Config::ConfWordInfo::Data.Set(0, word);
    auto& levels = *Data::Level::SpecialLevelDataMgr::Instance();
    // The level is taken from the save, so that the one entered is the one the player has reached.
    int level = Save().LevelStage.WordSpecialLevel;
    levels.SetEnterSpecialLevel(level, Data::Level::SpecialLevelType::WordSheep, 0);
    board.Game.WordId = 0;
    board.Game.InitWord(3);
    // In word mode the letters decide. The red bubble is still on the board, and the game is won
    // all the same.
    for (int letter : {0, 1, 2}) board.Game.SetWord(letter, true);
    End(board, GameType::Special, 4, GamePlayMode::Word);
    EXPECT_TRUE(board.Play.IsGameEnd);
    EXPECT_TRUE(levels.FirstWordDone());
    Config::ConfWordInfo::Data.Clear();
}

// Until then the player, who may end the game in the middle of it, gets the offer again.
TEST(GameEnd, ABonusLevelThatIsLostOrLeftUsesUpItsOffer) {
    for (bool isLeft : {false, true}) {
        Board board("R");
        auto& levels = *Data::Level::SpecialLevelDataMgr::Instance();
        levels.SetEnterSpecialLevel(levels.DailyQuestSpecialLevel(), Data::Level::SpecialLevelType::DailyQuest, 0);
        levels.OfferLevel = 14;
        // The red bubble is left but so are five moves, so the game goes on. The offer of level 14
        // must not be marked as used yet, which the next check makes sure of.
        End(board, GameType::Special, 5);
        EXPECT_LT(levels.LastDailyQuestSpecialLevelLoop(), 14);
        if (isLeft) LogicManager::Instance()->GoHome();
        else End(board, GameType::Special, 0);
        // A lost game waits at the offer, while leaving through GoHome may end without one. Both
        // ways must finish before the mark is checked.
        if (board.Player.IsOffer()) board.Player.DeclineMoves();
        board.Run();
        EXPECT_TRUE(board.Play.IsGameEnd);
        EXPECT_EQ(levels.LastDailyQuestSpecialLevelLoop(), 14);
    }
}

TEST(GameEnd, LeavingEmptiesTheBoard) {
    Board board("R G B");
    End(board, GameType::Main, 5);
    // Makes sure that the game was still running, so that its end below is the work of GoHome and
    // not of the round.
    EXPECT_FALSE(board.Play.IsGameEnd);
    LogicManager::Instance()->GoHome();
    board.Run();
    EXPECT_TRUE(board.Play.IsGameEnd);
    EXPECT_TRUE(board.Shows(""));
}

}  // namespace
}  // namespace Logic

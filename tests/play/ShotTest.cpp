/*
 * Plays whole shots and single commands on boards written as text, then compares the board, the
 * score and other counters with what is expected. Tests that shoot fill the launcher and call
 * Shoot, which carries the turn through; the others queue a command with AddCmd and let board.Run
 * or a frame loop work it off. Several also ask BoardFault and TurnFault whether the bookkeeping
 * still agrees with the cells. Each test or case builds its own Board, so scores and moves start
 * afresh.
 */
#include <gmock/gmock.h>

#include "core/config/LevelTables.h"
#include "play/flow/AddCmd.h"
#include "play/model/BoardText.h"
#include "play/shot/EffectCmds.h"
#include "play/shot/EliminateColorCmd.h"
#include "play/shot/RararaFallCmd.h"
#include "play/shot/ShootCmd.h"
#include "tests/play/Board.h"
#include "tests/play/Recount.h"
#include "tools/GameRecord.h"

namespace Logic::Play {
namespace {

using namespace Data::Play;
using PlayTest::Board;
using PlayTest::BoardFault;
using PlayTest::FillLauncher;
using PlayTest::TurnFault;

constexpr Engine::Vec2 Up{0, 1};
// Different amounts, so that a total tells how things went. Three matched, two fallen and one
// destroyed give 3 * 10 + 2 * 30 + 20 = 110.
constexpr int Match = 10, Destroy = 20, Fall = 30, BlackHole = 40;  // points in the tests' tables

// A turn with a shot straight up, under column 5 of the lowest row.
TEST(Shot, WhatATurnDoesToTheBoard) {
    struct Case {
        const char* name;
        const char* bullet;
        const char* before;
        const char* after;
        int score;
    };
    // Texts list the top row first, with a dot for an empty cell; indented rows are the shorter
    // ones.
    const Case cases[] = {
        {"two of its colour are not enough", "R", "G G G G G R G G G G G", "G G G G G R G G G G G\n . . . . . R . . . .", 0},
        {"three go, with what hangs on them", "B", "G G G G G G G G G G G\n . . . . B B . . . .\n. . . . Y . Coin Y . . .",
         "G G G G G G G G G G G", 3 * Match + 2 * Fall + Destroy},
        {"a bubble of two colours takes both", "RB", "G G G G R R B B G G G", "G G G G . . . . G G G", 5 * Match},
        {"covers protect, smoke and slime beside the match go", "R", "G G G G+Smoke R R+Cover B+Slime G G G G",
         "G G G G . R B G G G G", 2 * Match},
        {"clones take the colour, ice and coins open", "R", "G G G Clone R R Ice(Y) G G G G\n . . . . . . Coin . . .",
         "G G G R . . Y G G G G", 3 * Match + Destroy},
        {"a bomb uses the bubble up", "R", "G G G G G Boom G G G G G", "G G G G . . . G G G G", 4 * Destroy},
        {"... unless it completes a match", "R", "G G G G G Boom R R G G G", "G G G G . . . . G G G", 3 * Match + 2 * Destroy},
        {"a cover uses it up and keeps the bomb closed", "R", "G G G G G Boom+Cover G G G G G", "G G G G G Boom G G G G G",
         Destroy},
        {"the laser bullet clears the row where it lands", "BulletLaserBomb", "G G G G G G G G G G G\n B . . . . . . . . B",
         "G G G G G G G G G G G", 3 * Destroy},
        {"a bomb beside the black-hole bullet goes off", "BulletBlackHoleBomb", "G G G G G Boom G G G G G",
         "G G G G . . . G G G G", 3 * Destroy + BlackHole},
        {"shots destroy clouds on their way", "Y", "G G G G G G G G G G G\n . . . . . . . . . .\nB . . . . Cloud . . . . B",
         "G G G G G G G G G G G\n . . . . . Y . . . .", 2 * Fall},
        {"... a covered one, too, where they come to rest", "Y", "G G G G G G G G G G G\n . . . . . Cloud+Cover . . . .",
         "G G G G G G G G G G G\n . . . . . Y . . . .", 0},
        {"a lock without neighbours opens", "R",
         "G G G G G G G G G G G\n . . . . . . . . . .\n. . . . R R . . . . .\n . . . . B+Lock . . . . .", "G G G G G G G G G G G",
         3 * Match},
    };
    for (const Case& one : cases) {
        Board board(one.before);
        FillLauncher("GGG");
        // The launcher is filled first, then the bullet under test is put in the place of the one
        // to be used next.
        board.Panel.AddRararaData(BoardText::ReadElement(one.bullet), WaitType::Use);
        EXPECT_TRUE(board.Player.Shoot(Up));
        EXPECT_TRUE(board.Shows(one.after)) << one.name;
        EXPECT_EQ(board.Game.Score, one.score) << one.name;
        // A shot costs one move whatever it does, so the number is the same for every case.
        EXPECT_EQ(board.Play.MoveNum, 29);
        // Both checks return an empty string when content, so the joined text is empty only if
        // both are.
        EXPECT_EQ(BoardFault() + TurnFault(), "") << one.name;
    }
}

// The red shot completes a match beside the ice. The ice opens to a plain Y, and its c marks the
// first letter of "cat", leaving the other two unfound.
TEST(Shot, ALetterOnIceIsFoundAsItThaws) {
    Board board("ScholarSheep G G G Ice(Y)+c R R G G G G");
    ::Config::ConfWordInfo word;
    // Entered in the shared configuration table under 7, the id that the game is given below; the
    // test clears the table at its end.
    word.Word = "cat";
    ::Config::ConfWordInfo::Data.Set(7, word);
    board.Game.WordId = 7;
    board.Game.InitWord(3);
    board.Game.GamePlayMode = Game::GamePlayMode::Word;
    EXPECT_EQ(board.Grid.GetGoalCount(Game::GamePlayMode::Word), 2);
    FillLauncher("RGG");
    EXPECT_TRUE(board.Player.Shoot(Up));
    EXPECT_TRUE(board.Shows("ScholarSheep G G G Y . . G G G G"));
    EXPECT_THAT(board.Game.WordList, testing::ElementsAre(true, false, false));
    ::Config::ConfWordInfo::Data.Clear();
}

TEST(Shot, WithoutAPlaceItIsLost) {
    Board board("R . . . . . . . . . R");
    FillLauncher("GBY");
    ::Pool::Ref<ElementData> bullet = board.Panel.GetUseRarara();
    EXPECT_TRUE(board.Player.Shoot(Up));
    EXPECT_TRUE(bullet->IsDead);
    EXPECT_TRUE(board.Shows("R . . . . . . . . . R"));
    EXPECT_EQ(board.Play.MoveNum, 29);
    // The lost shot is still recorded as a turn, with the row of NoCell for its landing place.
    EXPECT_EQ(GameRecord::Instance()->Turns().back().EY, GameRecord::NoCell.Y);
}

TEST(Shot, ARecordedOneLandsWhereItDidThen) {
    Board board("G G G G G G G G G G G");
    FillLauncher("RR");
    // The direction is straight up, which alone would lead to the middle. The last argument
    // decides instead: the bubble comes to rest in column 2 of the new row.
    AddCmd<PlayCmd::ShootRecordCmd>(Engine::Vec3(), Engine::Vec3(Up), Engine::Vec3(3.2f, -1.9f));
    board.Run();
    EXPECT_TRUE(board.Shows("G G G G G G G G G G G\n . . R . . . . . . ."));
    // A replayed shot must not be recorded again.
    EXPECT_TRUE(GameRecord::Instance()->Turns().empty());
}

TEST(Shot, ItemsDestroyWhatTheyReachForAllTheirEnergy) {
    // The cover shows what an item does to protected bubbles: in both cases it goes, and the B
    // beneath stays without scoring.
    constexpr const char* Before = "G G G G G G G G G G G\n B B B B B B+Cover B B B B";
    struct Case {
        Panel::PanelDataType item;
        const char* after;
        int score;
    };
    for (auto [item, after, score] : {
             Case{Panel::PanelDataType::Bomb, "G G G G G G G G G G G\n B B B B . B B B B B", Destroy},
             {Panel::PanelDataType::Laser, "G G G G G . . G G G G\n B B B B . B B B B B", 3 * Destroy},
         }) {
        Board board(Before);
        FillLauncher("RR");
        board.Game.SetBombEnergy(10);
        board.Game.SetLaserEnergy(10);
        EXPECT_TRUE(board.Player.ChooseItem(item));
        EXPECT_TRUE(board.Player.Shoot(Up));
        EXPECT_TRUE(board.Shows(after));
        EXPECT_EQ(board.Game.Score, score);
        // Only the energy of the chosen item is looked at. It starts at 10, and less than 2 may be
        // left.
        EXPECT_LT(item == Panel::PanelDataType::Bomb ? board.Game.BombEnergy : board.Game.LaserEnergy, 2);
        EXPECT_EQ(board.Play.MoveNum, 29);
        EXPECT_EQ(BoardFault() + TurnFault(), "");
    }
}

// Unlike a match made by a shot, this command leaves smoke and ice beside the groups alone; only
// the clone changes, to the blue of the group next to it.
TEST(Shot, SeveralMatchesAtOnceChangeOnlyClones) {
    Board board("G+Smoke R R R Ice(Y) B B B Clone");
    auto group = [&](int x) { return Grid::ElementList{&board.At(x, 0), &board.At(x + 1, 0), &board.At(x + 2, 0)}; };
    // The blue group is passed twice, yet its bubbles pay once: 6 * 10 points, not 9 * 10. The
    // three lists run in parallel, one entry for each group.
    AddCmd<PlayCmd::EliminateManyColorCmd>(std::vector{group(1), group(5), group(5)}, std::vector<Utils::Hex>(3),
                                           std::vector{ItemColor::Red, ItemColor::Blue, ItemColor::Blue});
    board.Run();
    EXPECT_TRUE(board.Shows("G+Smoke . . . Ice(Y) . . . B"));
    EXPECT_EQ(board.Game.Score, 6 * Match);
}

TEST(Fall, PaysForWhatIsCarriedToo) {
    Board board("G G\n . \nFrog Coin:5\n R");
    board.At(0, 1).AddChild(BoardText::ReadElement("Coin"));
    // The empty second row parts the lower elements from the top one, so the recount gives them a
    // cluster of their own, the one that falls.
    board.Grid.UpdateLinkGroup();
    AddCmd<PlayCmd::RararaFallCmd>(std::vector{1, 99}, false);  // one of them is none
    board.Run();
    EXPECT_TRUE(board.Shows("G G"));
    EXPECT_EQ(board.Game.Coins, 6);
    // Three elements in cells and the coin carried as a child make four falls; that coin also
    // raises the 5 coins to 6.
    EXPECT_EQ(board.Game.Score, 4 * Fall);
    EXPECT_EQ(board.Game.BombEnergy, 4);
}

TEST(Effects, TakeTheirTimeOverFrames) {
    Board board("ScholarSheep ScholarSheep ScholarSheep ScholarSheep ScholarSheep ScholarSheep G");
    // Counts calls of UpdateCmd until no command is left, each call standing for one frame.
    auto countFrames = [&] {
        int frames = 0;
        for (; board.Rules.HasLogicCmd(); ++frames) board.Rules.UpdateCmd();
        return frames;
    };
    for (int x = 0; x < 6; ++x) {
        board.At(x, 0).ElementState = ElementState::CanEffect;
        // Entered by hand, in place of a real fall that would have put them there.
        board.Grid.FallEffectElements.push_back(&board.At(x, 0));
    }
    AddCmd<PlayCmd::FallEffectCmd>();
    EXPECT_EQ(countFrames(), 2);  // five, and one more
    EXPECT_EQ(board.Play.GetEffectList().Count(), 6);
    // Works on the effect list that the first command filled, so the two cannot be swapped: 6
    // effects at one a frame, and a last frame, make 7.
    AddCmd<PlayCmd::BuffEffectCmd>();
    EXPECT_EQ(countFrames(), 7);  // each its own, and an end
    EXPECT_TRUE(board.Shows(". . . . . . G+Smoke"));
}

}  // namespace
}  // namespace Logic::Play

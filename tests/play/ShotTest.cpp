#include <gmock/gmock.h>

#include "core/config/LevelTables.h"
#include "play/flow/AddCmd.h"
#include "play/model/BoardText.h"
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

// One shot straight up at a board of 11 columns, into the middle of its lowest row.
TEST(Shot, WhatItDoesToTheBoard) {
    struct Case {
        const char* what;
        const char* bullet;
        const char* before;
        const char* after;
        int score;
    };
    for (auto [what, bullet, before, after, score] : {
             Case{"stays where it finds two of another colour", "R",
                  "G G G G G G G G G G G\n . . . . B B . . . .",
                  "G G G G G G G G G G G\n . . . . B B . . . .\n . . . . . R . . . . .", 0},
             {"takes two of its colour along, and what hung on them", "B",
              "G G G G G G G G G G G\n . . . . B B . . . .\n . . . . . . Y . . . .",
              "G G G G G G G G G G G", 3 * 10 + 30},
         }) {
        Board board(before);
        FillLauncher(std::string(bullet) + "GG");
        EXPECT_TRUE(board.Player.Shoot(Up));
        EXPECT_TRUE(board.Shows(after)) << what;
        EXPECT_EQ(board.Game.Score, score) << what;
        EXPECT_EQ(board.Play.MoveNum, 29);
        EXPECT_EQ(BoardFault() + TurnFault(), "") << what;
    }
}

}  // namespace
}  // namespace Logic::Play

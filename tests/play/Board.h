#pragma once

#include <gtest/gtest.h>

#include <string>
#include <string_view>

#include "autoplay/HeadlessGame.h"
#include "play/model/ElementKinds.h"
#include "play/model/GameDataManager.h"
#include "play/model/GridData.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataManager.h"
#include "play/model/PlayManager.h"

namespace PlayTest {

// A level in memory, without a window, built from text (see BoardText.h):
//
//   Board board(R"(
//       R R R
//        G G
//       G . .)");
//   board.Hit(2, 2);
//   EXPECT_TRUE(board.Shows(R"(...)"));
//
// Column and row count from the lower left, row 0 being the last line when that is
// a long one and row 1 otherwise. Every board starts the play stream with seed 1.
class Board {
    struct Tables {
        Tables();
        ~Tables();
    } tables_;

public:
    explicit Board(std::string_view text);

    Logic::HeadlessGame Player;  // shoots, swaps and chooses; the launcher must be filled
    Data::Play::Grid::GridData& Grid;
    Data::Play::Game::GameDataManager& Game;
    Data::Play::Panel::PanelData& Panel;
    Data::Play::PlayDataManager& Play;
    Logic::Play::PlayManager& Rules;

    Data::Play::Element::ElementData& At(int x, int y) const;  // fails the test when the cell is empty
    Data::Play::EliminateResult Hit(int x, int y) const;       // by itself
    void Run();                                                // frames until no command has logic left and the play state rests

    // The same words in the same cells; spaces and empty rows at the bottom do not matter.
    testing::AssertionResult Shows(std::string_view text) const;
};

// Bullets as letters of BoardText: in use, next, then waiting; a dot is an empty slot.
void FillLauncher(std::string_view bullets);
std::string Launcher();

}  // namespace PlayTest

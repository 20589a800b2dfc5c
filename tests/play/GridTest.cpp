/*
 * Checks how the grid keeps its cells, the groups of equal colors, the clusters that hang
 * together, goals and slime while elements come, go and move. Boards are drawn as text, with y
 * growing upwards and the first row drawn getting an even number. Color groups are kept up to date
 * with each change, whereas hanging clusters and color counts need UpdateLinkGroup and
 * UpdateColorCount before they are read. BoardFault and TurnFault describe what is wrong, so an
 * empty text is the good result.
 */
#include <gmock/gmock.h>

#include "play/model/BoardText.h"
#include "play/model/GridData.h"
#include "play/model/PlayDataFactory.h"
#include "tests/play/Board.h"
#include "tests/play/Recount.h"

namespace Data::Play::Grid {
namespace {

using PlayTest::Board;
using PlayTest::BoardFault;
using PlayTest::TurnFault;
using testing::ElementsAre;
using Utils::Hex;

TEST(Grid, KnowsWhichCellsExist) {
    Board board("R R R");
    GridData& grid = board.Grid;
    grid.StartGame(11, 20, false);
    EXPECT_EQ(grid.YSpan, 21);
    EXPECT_EQ(grid.MinLine, 1);
    struct Case {
        int x, y;
        bool isCell;
    };
    // Odd rows are shifted and have one cell less, so x = 10 exists in row 0 but not in row 1.
    // Downwards there is one row below zero and no more. Upwards row 21 is already outside.
    for (auto [x, y, isCell] :
         {Case{10, 0, true}, {10, 1, false}, {0, 21, false}, {-1, 3, false}, {0, -1, true}, {0, -2, false}}) {
        EXPECT_EQ(!GridData::IsCellKeyNull(grid.GetCellKeyAt(x, y)), isCell) << x << ", " << y;
    }
    grid.StartGame(11, 20, true);
    EXPECT_EQ(grid.MaxLine, 19);
    EXPECT_EQ(grid.MinLine, 0);
}

TEST(Grid, KeepsGroupsWhenBubblesComeAndGo) {
    Board board(R"(
        R R R B B
         G . . B
        . . . . .)");
    // Three groups: the red ones, the green one, and the blue ones, which reach across two rows.
    EXPECT_EQ(BoardFault() + TurnFault(), "");
    EXPECT_EQ(board.Grid.CellGroup.Count(), 3);

    // A two-colour bubble joins both of its neighbours' groups.
    ElementRef bridge = BoardText::ReadElement("RB");
    // The cell touches a red bubble and two blue ones. The bubble gets one group for each of its
    // colors, so the red group grows from 3 to 4.
    EXPECT_TRUE(board.Grid.AddElement(*bridge, 2, 1, false));
    EXPECT_EQ(BoardFault(), "");
    EXPECT_EQ(bridge->ElementGroupId.Count(), 2);
    EXPECT_EQ(board.Grid.GetCellGroup(bridge->GetEliminateGroupId(ItemColor::Red))->GetCount(), 4);
    // The cell is taken, so the second bubble is refused and the groups stay as they are.
    EXPECT_FALSE(board.Grid.AddElement(*BoardText::ReadElement("G"), 2, 1, false));

    board.Grid.RemoveElement(*bridge);
    EXPECT_EQ(BoardFault(), "");
    board.Grid.RemoveElement(board.At(0, 1));
    // MinLine is the lowest row in use. Row 1 still has the blue bubble, so it moves up only after
    // that one is gone as well.
    EXPECT_EQ(board.Grid.MinLine, 1);
    board.Grid.RemoveElement(board.At(3, 1));
    EXPECT_EQ(board.Grid.MinLine, 2);
    EXPECT_EQ(BoardFault(), "");
}

TEST(Grid, TheSmallerGroupJoinsTheLarger) {
    Board board(R"(
        R R . R R R
         . . . . .)");
    // The ids are noted before the link is added, as afterwards both sides have the same one.
    int small = board.At(0, 2).GetEliminateGroupId(ItemColor::Red), large = board.At(5, 2).GetEliminateGroupId(ItemColor::Red);
    ElementRef link = BoardText::ReadElement("R");
    board.Grid.AddElement(*link, 2, 2, false);
    EXPECT_EQ(board.At(0, 2).GetEliminateGroupId(ItemColor::Red), large);
    // The group of two is dissolved and its id leads to nothing. The group of three keeps its id
    // and ends with 2 + 3 + 1 bubbles, so code that holds a group id must expect null.
    EXPECT_EQ(board.Grid.GetCellGroup(small), nullptr);
    EXPECT_EQ(board.Grid.GetCellGroup(large)->GetCount(), 6);

    // What is forbidden stays alone; a rainbow without a colour too.
    ElementRef apart = BoardText::ReadElement("R");
    // Set before the bubble is added, since adding is what joins the groups. It touches two red
    // bubbles and still stays a group of one.
    apart->Forbid = true;
    board.Grid.AddElement(*apart, 0, 1, false);
    ElementRef rainbow = BoardText::ReadElement("RainBow");
    board.Grid.AddElement(*rainbow, 1, 1, false);
    board.Grid.UpdateAfterAddElement(*rainbow);
    EXPECT_EQ(board.Grid.GetCellGroup(apart->GetEliminateGroupId(ItemColor::Red))->GetCount(), 1);
    EXPECT_NE(rainbow->GetEliminateGroupId(ItemColor::None), -1);
    // Once the rainbow takes on red, it joins the red group it touches. Until then it had a group
    // under None, and -1 would mean no group at all.
    board.Grid.RefreshRainbow(ItemColor::Red, false);
    EXPECT_EQ(rainbow->GetEliminateGroupId(ItemColor::Red), large);
    EXPECT_EQ(BoardFault(), "");
}

TEST(Grid, FindsWhatHangsFromNothing) {
    // The right tower reaches the height of the left one, but only the cut row held it.
    Board board(R"(
        Steel . . . .
         R . . G
        R . . . G
         R . . G
        R B B B G
         . . . .)");
    EXPECT_EQ(TurnFault(), "");
    // The middle of the blue bridge is cut. The left tower hangs from the Steel, the right one
    // from nothing: four green bubbles and the blue one beside them make the 5 that fall.
    board.Grid.RemoveElement(board.At(2, 2));
    board.Grid.UpdateLinkGroup();
    std::vector<int> falling;
    for (const auto& [id, cluster] : board.Grid.LinkCellGroup) {
        // A cluster falls when none of its elements is a fixed point, however high it reaches.
        if (!cluster->HasFixedPoint()) falling.push_back(cluster->GetCount());
    }
    EXPECT_THAT(falling, ElementsAre(5));

    // A lock creature holds what it sits on.
    board.At(4, 2).SetMonsterType(MonsterType::Lock);
    board.Grid.UpdateLinkGroup();
    board.Grid.UpdateColorCount();
    EXPECT_EQ(TurnFault(), "");
}

TEST(Grid, TheCoveredGhostHoldsItsCell) {
    Board board(R"(
        R . .
         G+Ghost! .
        B . .)");
    // The reference keeps the ghost alive after the grid has let go of it.
    ElementRef ghost = &board.At(0, 1);
    board.Grid.RemoveElement(*ghost);
    board.Grid.GhostElementData = ghost;
    std::int64_t key = ghost->HexPos.GetKey();
    // The cell is empty for the grid, but the ghost is remembered apart. The second argument
    // decides: false finds the ghost as well, true looks for a real element.
    EXPECT_EQ(board.Grid.GetCellElement(key, false), ghost);
    EXPECT_EQ(board.Grid.GetCellElement(key, true), nullptr);
    board.Grid.UpdateLinkGroup();
    board.Grid.UpdateColorCount();
    EXPECT_EQ(TurnFault(), "");  // the lowest bubble hangs from the ghost
}

TEST(Grid, MovesElementsThatChangePlaces) {
    Board board(R"(
        R G B
         . .)");
    ElementRef red = &board.At(0, 2), green = &board.At(1, 2);
    // Both moves are handed over together. One after the other, the first would find its target
    // taken and be refused, as the last move of this test shows.
    Engine::OrderedMap<ElementRef, Hex> moves;
    moves.Set(red, green->HexPos);
    moves.Set(green, red->HexPos);
    board.Grid.MoveElement(moves);
    EXPECT_TRUE(board.Shows("G R B"));
    board.Grid.MoveElement(*red, Hex::VecToHex(1, 1));
    // The bubble has left the top row and may no longer hold itself, or it would hang in the air
    // when its neighbors go.
    EXPECT_FALSE(red->LinkSelf);
    board.Grid.MoveElement(*red, board.At(2, 2).HexPos);  // taken: it stays
    EXPECT_TRUE(board.Shows(R"(
        G . B
         . R)"));
    board.Grid.UpdateLinkGroup();
    EXPECT_EQ(BoardFault(), "");
}

TEST(Grid, BuildsBigElementsFromTheirCells) {
    Board board(R"(
        . . . . .
         . BigPot BigPot .
        . BigPot BigPot BigPot .
         . BigPot BigPot .
        . R . . .)");
    // The seven words in the text make one element, whose middle is the fourth of them. The
    // pointer cast gives null for another class, and the check after it stops the test before the
    // pointer is used.
    auto* pot = dynamic_cast<Element::BigPotData*>(&board.At(2, 2));
    ASSERT_TRUE(pot);
    EXPECT_EQ(pot->Follow.Count(), 7);
    EXPECT_EQ(pot->Center, Hex::VecToHex(2, 2));
    // The pot is one goal, not seven.
    EXPECT_EQ(board.Grid.GetGoalCount(Game::GamePlayMode::SavePot), 1);
    EXPECT_EQ(BoardFault() + TurnFault(), "");  // the lowest bubble hangs from a cell of the pot

    // Removing the pot empties its seven cells at once. The red bubble below stays, because
    // removing does not drop what has lost its hold.
    board.Grid.RemoveElement(*pot);
    EXPECT_TRUE(board.Shows(R"(
        . . . . .
         . . . .
        . . . . .
         . . . .
        . R . . .)"));
}

TEST(Grid, CountsGoalsAndColors) {
    Board board(R"(
        R RB Ice(G) Clone Mirror
         Pot SevenCellCoin ScholarSheep B+s)");
    EXPECT_EQ(board.Grid.GetGoalCount(Game::GamePlayMode::Normal), 6);
    EXPECT_EQ(board.Grid.GetGoalCount(Game::GamePlayMode::SavePot), 1);
    EXPECT_EQ(board.Grid.GetGoalCount(Game::GamePlayMode::Word), 2);
    // The green bubble inside the ice does not count as a color of the board.
    EXPECT_THAT(board.Grid.GetHasColors(), ElementsAre(ItemColor::Blue, ItemColor::Red));

    Board frozen("Ice(R) SevenCellCoin");
    EXPECT_FALSE(frozen.Grid.IsGoalClear(Game::GamePlayMode::Normal));
    // The coin is the goal here and the ice is not: the board is clear once the coin is gone,
    // although a red bubble is still frozen in it.
    frozen.Grid.RemoveElement(frozen.At(1, 0));
    EXPECT_TRUE(frozen.Grid.IsGoalClear(Game::GamePlayMode::Normal));
}

TEST(Grid, JoinsSlimeInView) {
    Board board(R"(
        R+Slime . G+Slime
         B+Slime .
        . . Y+Slime)");
    board.Grid.UpdateSlimeGroup();
    // Slime joins by touch and whatever the color below: the red and the blue bubble share a
    // group, the other two touch no slime and stay alone.
    EXPECT_EQ(board.Grid.SlimeCellGroup.Count(), 3);
    EXPECT_EQ(board.At(0, 2).SlimeGroupId, board.At(0, 1).SlimeGroupId);
}

TEST(Grid, AShortBoardHangsAtTheTopOfTheView) {
    Board board(R"(
        R . . . . . . . . . .
         . . . . . . . . . .
        R . . . . . . . . . .)");
    // The view has 11 lines and the top row is y = 2, so the lowest line in view is -8, far below
    // the last bubble.
    EXPECT_EQ(board.Grid.CurMinLine, 2 - 11 + 1);
}

}  // namespace
}  // namespace Data::Play::Grid

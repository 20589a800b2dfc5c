/*
 * Puts a board through a long random series of additions, hits, recolourings and moves, and
 * recounts it after each one. Draw supplies the choices from one seeded generator, so a failing
 * step comes back on the next run. Change applies the step and regroups what it touched; the test
 * then recycles removed elements and asks BoardFault. TurnFault is left out because no turn ends
 * here.
 */
#include <gtest/gtest.h>

#include <random>

#include "play/model/BoardText.h"
#include "play/model/PlayDataFactory.h"
#include "tests/play/Board.h"
#include "tests/play/Recount.h"

namespace PlayTest {
namespace {

using namespace Data::Play;
using ElementRef = ::Pool::Ref<Element::ElementData>;

constexpr const char* Words[] = {"R",        "G",       "B",       "RG",    "GB",  "R+Lock", "G+Ghost", "B+PufferFish!",
                                 "Mirror:R", "RainBow", "R+Slime", "Black", "Gear"};

// Gives 0 to count - 1, so count must be positive. The generator is static: each call moves the
// one sequence on, and an added call shifts all later steps.
int Draw(int count) {
    static std::mt19937 random(7);
    return static_cast<int>(random() % count);
}

// Changes the board by what the rules do: hits, arrivals, new colours, moves.
void Change(Board& board, int what, int x, int y) {
    auto* element = board.Grid.ElementAt(x, y);
    if (!element) {
        ElementRef added = BoardText::ReadElement(Words[Draw(std::size(Words))]);
        // The follow-up belongs only to an element that found its place, so a refused one is
        // dropped.
        if (board.Grid.AddElement(*added, x, y, false)) board.Grid.UpdateAfterAddElement(*added);
        return;
    }
    std::vector<ElementRef> touched{element};
    // Read before the change, since afterwards the element may have lost its cell or colour, and
    // with it the ids that ReGroup needs.
    auto ids = board.Rules.GetCellGroupIds(touched);
    switch (what) {
        case 0: board.Rules.EliminateElement(*element, element, true); break;
        case 1: board.Rules.DealBlackHole(*element); break;
        case 2:
            if (element->GetElementType() == ElementType::Color && !element->IsDoubleColor) element->Color = ItemColor::Blue;
            break;
        default: {
            int row = Draw(board.Grid.YSpan);
            if (!board.Grid.ElementAt(3, row)) board.Grid.MoveElement(*element, Utils::Hex::VecToHex(3, row));
        }
    }
    board.Rules.ReGroup(ids);
}

TEST(Recount, AgreesWithTheBoardAfterAnyChange) {
    Board board(R"(
        R R R G G B B B
         . R . . G . .
        R . . . . . . B)");
    for (int step = 0; step < 20000; ++step) {
        int y = Draw(board.Grid.YSpan);
        // Odd rows are one cell shorter: with a span of 11, x runs to 10 in row 0 and to 9 in row
        // 1.
        int x = Draw(board.Grid.XSpan - (y & 1));
        std::string before = BoardText::Write();
        int what = Draw(4);
        Change(board, what, x, y);
        board.Grid.RecycleRemoved();
        ASSERT_EQ(BoardFault(), "") << "step " << step << ", change " << what << " at " << x << ", " << y << " of\n"
                                    << before << "made\n"
                                    << BoardText::Write();
    }
}

}  // namespace
}  // namespace PlayTest

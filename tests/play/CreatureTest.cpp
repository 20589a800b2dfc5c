/*
 * Lets creatures and turning elements act through their commands and compares the board
 * afterwards. Act copies one of the grid's creature sets into a list, queues a single command for
 * it and has Board::Run step the frames until no logic is left. The grid keeps those sets up to
 * date, so a test passes the same one again for the next turn. The gear and round-end tests queue
 * their commands themselves, as these take other arguments.
 */
#include <gmock/gmock.h>

#include "play/flow/AddCmd.h"
#include "play/level/AllFrogEffectCmd.h"
#include "play/level/AllPacMoveCmd.h"
#include "play/level/AllPeacockEffectCmd.h"
#include "play/level/AllSlimeEffectCmd.h"
#include "play/level/AllSpiderEffectCmd.h"
#include "play/level/GearCircleCmd.h"
#include "play/level/RoundEndRararaCmd.h"
#include "play/model/PlayDataDefine.h"
#include "tests/play/Board.h"
#include "tests/play/Recount.h"

namespace Logic::Play::PlayCmd {
namespace {

using namespace Data::Play;
using Grid::ElementList;
using Grid::ElementSet;
using PlayTest::Board;
using PlayTest::BoardFault;

struct Case {
    const char* what;
    const char* before;
    const char* after;
};

// All creatures of a set act once.
template <class Cmd>
void Act(Board& board, const ElementSet& creatures) {
    // A copy, because the set can change while its creatures act: in the slime test it grows from
    // three to four.
    ElementList acting;
    for (const auto& creature : creatures) acting.push_back(creature);
    AddCmd<Cmd>(acting);
    board.Run();
    EXPECT_EQ(BoardFault(), "");
}

// The row for the side shows that turning costs no step: from column 4 it still gets to column 2.
// A PacMan written without a direction is one that heads left. Covers cost nothing either, as
// G+Cover2 and Y are both gone after two steps.
TEST(PacMan, WalksTwoStepsAndEatsWhatIsInItsWay) {
    for (const auto& [what, before, after] : {
             Case{"eats and walks on", "PacMan:Right G . . .", ". . PacMan:Right . ."},
             {"bites through covers first", "PacMan:Right G+Cover2 Y . .", ". . PacMan:Right . ."},
             {"sets off nothing", "PacMan:Right Boom HorLine . .", ". . PacMan:Right . ."},
             {"turns at the side", ". . . . PacMan:Right", ". . PacMan . ."},
             {"turns at the top", ". PacMan:RightUp . . .\n . . . .\n. . . . .", ". . . . .\n . . . .\n. . PacMan:RightDown . ."},
             {"stops before another that comes", "PacMan:Right PacMan R . .", "PacMan:Right PacMan R . ."},
             {"follows another", "PacMan:Right PacMan:Right . . .", ". . PacMan:Right PacMan:Right ."},
             {"cannot eat a big pot", "PacMan:Right BigPot . . .", "PacMan:Right BigPot . . ."},
         }) {
        Board board(before);
        Act<AllPacMoveCmd>(board, board.Grid.PacRararas);
        EXPECT_TRUE(board.Shows(after)) << what;
        // An eaten Boom or HorLine must not be waiting to go off.
        EXPECT_TRUE(board.Grid.ListEffect.empty()) << what;
    }
}

TEST(PacMan, NeverLeavesTheRowsInPlay) {
    Board board("R G B\n PacMan:LeftDown Y\nR G B");
    // Five turns of two steps are more than the three rows need, so it meets the lower edge on the
    // way.
    for (int turn = 0; turn < 5; ++turn) Act<AllPacMoveCmd>(board, board.Grid.PacRararas);
    // One row below CurMinLine is still allowed.
    EXPECT_GE((*board.Grid.PacRararas.begin())->PosY, board.Grid.CurMinLine - 1);
}

TEST(Frog, SwallowsAndThrowsInTurns) {
    Board board(R"(
        R G B R G
         . Frog . .
        . . . . .)");
    board.Game.ColorsInThisGame = {ItemColor::Red, ItemColor::Green};
    int goals = board.Grid.GetGoalCount(Game::GamePlayMode::Normal);

    Act<AllFrogEffectCmd>(board, board.Grid.FrogRararas);
    auto& frog = board.At(1, 1);
    ASSERT_EQ(frog.Child.Count(), 2);
    // Bubbles inside the frog don't count as goals yet; the count rises by two only when they come
    // to lie on the board.
    EXPECT_EQ(board.Grid.GetGoalCount(Game::GamePlayMode::Normal), goals);

    ElementList bubbles;
    // Kept in a list of their own, because the next turn empties frog.Child and the checks below
    // need the same bubbles.
    for (const auto& bubble : frog.Child) bubbles.push_back(bubble);
    EXPECT_EQ(bubbles[0]->Color, bubbles[1]->Color);
    Act<AllFrogEffectCmd>(board, board.Grid.FrogRararas);
    EXPECT_FALSE(frog.HasChild());
    EXPECT_EQ(board.Grid.GetGoalCount(Game::GamePlayMode::Normal), goals + 2);
    for (const auto& bubble : bubbles) {
        EXPECT_EQ(board.Grid.ElementAt(bubble->HexPos), bubble);
        // The frog sits in row 1, so they have to land in row 0.
        EXPECT_LT(bubble->PosY, frog.PosY);
    }
}

TEST(Frog, KeepsItsBubblesWhileTheGoalsAreMet) {
    Board board("Frog . .");
    board.Game.ColorsInThisGame = {ItemColor::Red};
    for (int turn = 0; turn < 3; ++turn) Act<AllFrogEffectCmd>(board, board.Grid.FrogRararas);
    EXPECT_EQ(board.At(0, 0).Child.Count(), 2);
}

// The last line is a short one, so it is row 1. That puts the peacock at column 1 of row 2 and the
// painter right above it in row 3, while the painted cells reach up to row 4.
TEST(Peacock, PaintsWhatIsBesideAndAboveItInTwoColors) {
    Board board(R"(
        R R R R R
         G Painter:R+Cover Y G
        R Peacock+Smoke B B Steel
         Y Y Y Y)");
    board.Game.ColorsInThisGame = {ItemColor::Red, ItemColor::Green, ItemColor::Blue};
    Act<AllPeacockEffectCmd>(board, board.Grid.PeacockRararas);
    for (auto [x, y] : {std::pair{0, 4}, {3, 4}, {0, 3}, {2, 3}, {0, 2}, {2, 2}}) {
        EXPECT_EQ(PlayDataDefine::GetColors(board.At(x, y).Color).Count(), 2) << x << ", " << y;
        EXPECT_TRUE(board.At(x, y).IsDoubleColor);
    }
    EXPECT_EQ(board.At(1, 1).Color, ItemColor::Yellow);  // below it
    // The peacock's own smoke is gone once it has acted.
    EXPECT_EQ(board.At(1, 2).ObstacleType, ObstacleType::None);
    EXPECT_EQ(board.At(1, 3).ObstacleType, ObstacleType::None);  // the painter took a hit
}

TEST(Slime, EveryPatchTakesOneNeighbor) {
    Board board("R+Slime G Steel+Slime . B+Lock Y+Slime");
    Act<AllSlimeEffectCmd>(board, board.Grid.SlimeRararas);
    // Both patches want the green bubble; the second has no other.
    EXPECT_TRUE(board.Shows("R+Slime G+Slime Steel+Slime . B+Lock Y+Slime"));
    // Three patches and the green bubble make four. The patch on Y adds none, since its only
    // neighbour has a lock.
    EXPECT_EQ(board.Grid.SlimeRararas.Count(), 4);
}

// The three reds at the right touch each other and are the only group of three. Which of them the
// spider takes is left open, so only the colour is checked; the lock stays where the spider sat.
TEST(Spider, JumpsToWhatThePlayerCouldClearAndLeavesALock) {
    Board board(R"(
        Y+Spider G Steel R R
         . . B R)");
    Act<AllSpiderEffectCmd>(board, board.Grid.SpiderRararas);
    EXPECT_EQ(board.At(0, 2).MonsterType, MonsterType::Lock);
    EXPECT_EQ(board.Grid.LockRararas.size(), 1u);
    ASSERT_EQ(board.Grid.SpiderRararas.Count(), 1);
    EXPECT_EQ((*board.Grid.SpiderRararas.begin())->Color, ItemColor::Red);
}

// The six cells around the gear move on by one, clockwise: Y goes to where R was, R to G, G to B.
// The empty cell at the lower right moves as well, and B drops into its place.
TEST(Gear, TurnsItsRingUnlessItWouldLeaveTheBoard) {
    Board board(R"(
        . . . . .
         . R G .
        . Y Gear:yes B .
         . P . .
        . . . . .)");
    AddCmd<GearCircleCmd>(*board.Grid.GearRararas.begin(), true);
    board.Run();
    EXPECT_TRUE(board.Shows(R"(
        . . . . .
         . Y R .
        . P Gear:yes G .
         . . B .
        . . . . .)"));
    EXPECT_EQ(BoardFault(), "");

    // A gear in the corner has part of its ring outside the board, so nothing may move. This Board
    // fills the same grid as the one above, which must not be used from here on.
    Board edge("Gear R .\n G B\n. . .");
    AddCmd<GearCircleCmd>(*edge.Grid.GearRararas.begin(), true);
    edge.Run();
    EXPECT_TRUE(edge.Shows("Gear R .\n G B\n. . ."));
}

TEST(RoundEnd, ElementsTurnAndHauntByRounds) {
    Board board("Arrow:Left+RightRotate R+LeftRotate G+Ghost B+PufferFish! Painter:R:2+RightRotate");
    // The turning colours go through red, green and blue: LeftRotate steps back, from R to B to G,
    // and RightRotate steps forward, from R to G to B. The arrow turns by one of six directions
    // each time, from Left to LeftUp to RightUp.
    board.Game.ColorsInThisGame = {ItemColor::Red, ItemColor::Green, ItemColor::Blue};
    board.Game.Round = 1;
    AddCmd<RoundEndRararaCmd>();
    board.Run();
    EXPECT_TRUE(board.Shows("Arrow:LeftUp+RightRotate B+LeftRotate G+Ghost! B+PufferFish Painter:G:2+RightRotate"));
    EXPECT_EQ(BoardFault(), "");
    // The round is set by hand. The ghost is Ghost! after round 1 and Ghost after round 2, and the
    // puffer fish the other way round.
    board.Game.Round = 2;
    AddCmd<RoundEndRararaCmd>();
    board.Run();
    EXPECT_TRUE(board.Shows("Arrow:RightUp+RightRotate G+LeftRotate G+Ghost B+PufferFish! Painter:B:2+RightRotate"));
}

TEST(RoundEnd, ACoveredGhostComesBackOrGoes) {
    Board board("R G Y+Ghost! .");
    Grid::ElementRef ghost = &board.At(2, 0);
    board.Grid.RemoveElement(*ghost);
    // Sets up a ghost that is off the grid but remembered, with its old cell left free for it.
    board.Grid.GhostElementData = ghost;
    AddCmd<RoundEndRararaCmd>();
    board.Run();
    // Compares the elements themselves: the same ghost has to come back, not a new one that looks
    // like it.
    EXPECT_EQ(board.Grid.ElementAt(2, 0), ghost);
    EXPECT_EQ(board.Grid.GhostElementData, nullptr);
    EXPECT_EQ(BoardFault(), "");
}

}  // namespace
}  // namespace Logic::Play::PlayCmd

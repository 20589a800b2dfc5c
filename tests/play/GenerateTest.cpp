/*
 * Draws the next bullet many times on fixed boards and checks how often each color comes. Draw
 * refills the launcher, queues GeneratePreRararaCmd, runs the board and notes what lies in the
 * panel. BoardIdentifyRate sets how often a draw reads the board: at 100 it favors colors a shot
 * can reach, otherwise the draw is even. IsMustEliminate carries over from one draw to the next
 * and can force a color that matches.
 */
#include <gmock/gmock.h>

#include <map>

#include "play/flow/AddCmd.h"
#include "play/flow/GeneratePreRararaCmd.h"
#include "play/model/BoardText.h"
#include "play/model/RararaGenerator.h"
#include "progress/record/AnalyzeDataManager.h"
#include "tests/play/Board.h"
#include "ui/level/GamePlayDefine.h"

namespace Logic::Play::PlayCmd {
namespace {

using namespace Data::Play;
using PlayTest::Board;
using PlayTest::FillLauncher;
using testing::ElementsAre;
using testing::Pair;
using testing::Pointwise;

// The next bullet, in many draws on the same board: how often each colour came.
std::map<std::string, int> Draw(Board& board, int times) {
    std::map<std::string, int> drawn;
    // The draw relies on the color counts of the grid, which a test may have made out of date by
    // changing the board.
    board.Grid.UpdateColorCount();
    while (times-- > 0) {
        // Refilled for each pass, so that one draw does not influence the next through what is in
        // the launcher.
        FillLauncher("R");
        AddCmd<GeneratePreRararaCmd>();
        board.Run();
        ++drawn[BoardText::WriteElement(*board.Panel.GetPreRarara())];
    }
    return drawn;
}

MATCHER(IsAbout, "") {
    auto [drawn, expected] = arg;
    // In 300 draws at even odds the usual spread is about 9, so 25 leaves room for chance. An
    // expected 0 is strict: a color that cannot come may not come even once.
    return std::abs(drawn - expected) <= (expected == 0 ? 0 : 25);
}

// Blue fills the upper row and the closed row below hides it. The gap in the lowest row ends at
// that closed row too.
constexpr const char* BlueOutOfReach = R"(
    B B B B B B B B B B B
     R R R R R G G G G G
    R R R R R . G G G G G)";

TEST(Generate, PrefersWhatAShotCanReach) {
    Board board(BlueOutOfReach);
    board.Game.BoardIdentifyRate = 100;
    auto expect = [&](int red, int green, int blue) {
        auto drawn = Draw(board, 300);
        EXPECT_THAT((std::vector{drawn["R"], drawn["G"], drawn["B"]}), Pointwise(IsAbout(), {red, green, blue}));
    };
    expect(150, 150, 0);
    board.At(0, 0).SetMonsterType(MonsterType::Lock);  // twice as likely
    expect(200, 100, 0);
    // Red has two shares and green one after the lock. Three more for blue make six shares of 50
    // draws each, so 100, 50 and 150, although no shot reaches blue.
    board.Game.AddColorWeight(ItemColor::Blue, 3);  // as likely as the two others
    expect(100, 50, 150);
}

TEST(Generate, ASlowPhoneDrawsTheSameInFewerFrames) {
    auto play = [](int angleNum, int& frames) {
        // AngleNum holds for the whole program. The old value is put back before the lambda
        // returns, or later tests would run with the wrong pace.
        int usual = std::exchange(UI::GamePlay::GamePlayDefine::AngleNum, angleNum);
        Board board(BlueOutOfReach);
        board.Game.BoardIdentifyRate = 100;
        std::string colors;
        for (int i = 0; i < 20; ++i) colors += Draw(board, 1).begin()->first;
        AddCmd<GeneratePreRararaCmd>();
        // The frames are counted by hand here, one OnUpdate each, because Run would work off the
        // whole command at once.
        for (frames = 0; board.Rules.HasLogicCmd(); ++frames) board.Rules.OnUpdate();
        UI::GamePlay::GamePlayDefine::AngleNum = usual;
        return colors;
    };
    int fastFrames = 0, slowFrames = 0;
    // Working through more angles per frame may change the time a draw takes but not its result,
    // so the twenty colors have to be equal in order, not just in number.
    EXPECT_EQ(play(5, fastFrames), play(10, slowFrames));
    // 64 shots at 5 per frame need 13 frames, the last one not full. At 10 per frame they need 7.
    EXPECT_EQ(fastFrames, 13);  // 64 shots after a round that removed nothing
    EXPECT_EQ(slowFrames, 7);
}

TEST(Generate, DrawsEvenlyWhenTheBoardIsNotRead) {
    Board board(BlueOutOfReach);
    EXPECT_EQ(Draw(board, 100).size(), 3u);
    EXPECT_FALSE(board.Game.IsMustEliminate);
    board.Game.BoardIdentifyRate = 1;  // read once in a hundred times
    Draw(board, 1);
    EXPECT_TRUE(board.Game.IsMustEliminate);

    // A bullet laid down beforehand goes before any draw, even in a color the board does not have,
    // and clears IsMustEliminate.
    Generator::RararaGenerator::Instance()->SetBullet({BoardText::ReadElement("P")});
    EXPECT_THAT(Draw(board, 1), ElementsAre(Pair("P", 1)));
    EXPECT_FALSE(board.Game.IsMustEliminate);
}

TEST(Generate, ABubbleThatCannotMatchIsFollowedByOneThatCan) {
    Board board(R"(
        R R R R R R R R R R R
         . G . . . . . . . .)");
    board.Game.BoardIdentifyRate = 100;
    for (int i = 0; i < 50; ++i) {
        // Read before the draw, because the draw itself sets the flag for the next one.
        bool must = board.Game.IsMustEliminate;
        std::string color = Draw(board, 1).begin()->first;
        if (must) {
            EXPECT_EQ(color, "R");
        }
        // The single green bubble gives a green shot nothing to match, so drawing G demands a
        // match next time. Red has a whole row and lifts the demand again.
        EXPECT_EQ(board.Game.IsMustEliminate, color == "G");
    }
}

}  // namespace
}  // namespace Logic::Play::PlayCmd

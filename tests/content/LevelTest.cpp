/*
 * Checks the way of a level from its drawn text to what the game loads. One test sends a board
 * through ReadLevels, WriteLevelFile and the game's own PlayStageBinLoader, and compares the
 * result cell by cell. The other gives ReadLevels and WriteLevelFile texts with one mistake each
 * and checks the message, with its line number in most cases.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "content/compiler/level/LevelFile.h"
#include "play/model/PlayStageLoader.h"

using namespace Content;
using namespace Data::Play;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Goes through reading and writing, so a mistake found in either comes back as its message. Only
// the first one is seen, because it arrives as an exception. The legend knows just R, which makes
// any other undeclared letter an error.
std::string ProblemOf(std::string_view text) {
    try {
        Legend legend;
        legend.Add("R", "Red");
        std::vector<NumberedLevel> numbered;
        auto levels = ReadLevels(legend, "bad.txt", text);
        // Holds pointers into levels, which must stay alive and unchanged until the file is
        // written.
        for (const Level& level : levels) numbered.push_back({level.number, &level});
        WriteLevelFile(numbered);
    } catch (const std::exception& problem) {
        return problem.what();
    }
    return "none";
}

}  // namespace

TEST(Level, TheGameReadsTheDrawnBoard) {
    // R and B come from this shared legend; d, o, g and ♥ are declared by the level itself.
    Legend legend;
    legend.Add("R", "Red");
    legend.Add("B", "Blue");
    auto levels = ReadLevels(legend, "level.txt", R"(
        # Short rows at top and foot
        level 7
        moves 30
        bullets B R
        d = Double Orange Blue
        o = Octopus Green LeftDown
        g = Red with Ghost Close, Ice
        ♥ = Painter Yellow with Elf

           R R
          R . B
           d d
          o . g
           ♥ .)");
    ASSERT_EQ(levels.size(), 1u);
    Bytes file = WriteLevelFile({{7, &levels[0]}});
    Config::PlayStageBinLoader loader(file);
    Config::PlayLevelConfig level = loader.GetLevelConfig(7);
    // For filled cells only: an empty one holds -1 instead of the index of a description.
    auto item = [&](int index) { return *loader.GetItemDesc(index); };

    EXPECT_EQ(level.Row, 5);
    EXPECT_EQ(level.Col, 3);
    EXPECT_EQ(level.Move, 30);
    EXPECT_FALSE(level.IsLastLarge);
    // The rows have 2, 3, 2, 3 and 2 cells. Counted from the foot, 0 and 1 are the lowest row, 2
    // to 4 the one with o and g, and 5 is the left d. An assertion, since the indices below rely
    // on it.
    ASSERT_EQ(level.Element.size(), 12u);
    EXPECT_EQ(item(level.Element[0]).Element, ElementType::Painter);  // the lowest row comes first
    EXPECT_EQ(item(level.Element[0]).Sub, SubType::PainterYellow);
    EXPECT_EQ(level.Element[1], -1);
    EXPECT_EQ(item(level.Element[2]).Color, ItemColor::Green);
    EXPECT_EQ(item(level.Element[2]).Sub, SubType::ArrowLeftDownNoMove);
    EXPECT_EQ(item(level.Bullet[0]).Color, ItemColor::Blue);

    // Blue and orange are the level's first colours, so the two-colour bubble names slots 0 and 1.
    EXPECT_THAT(level.ColorRange, ElementsAre(ItemColor::Blue, ItemColor::Orange, ItemColor::Red, ItemColor::Green));
    EXPECT_EQ(item(level.Element[5]).Color, ItemColor::Red | ItemColor::Yellow);

    // The lowest drawn row is row 1 of the board, because it is a short one.
    EXPECT_THAT(*level.Buff.Find(1), ElementsAre(testing::Gt(0), -1));
    // Ghost and ice both lie on g, the third cell of the second row from the foot, hence row 2 and
    // index 2.
    EXPECT_EQ(item((*level.Monster.Find(2))[2]).Sub, SubType::GhostClose);
    EXPECT_EQ(item((*level.Obstacle.Find(2))[2]).Obstacle, ObstacleType::Ice);
}

TEST(Level, AMistakeNamesItsLine) {
    const std::string board = "R R R\nR R\nR R R\nR R\nR R R\n";
    struct Case {
        std::string text;
        const char* problem;
    };
    for (const Case& each : {Case{"moves 3", "bad.txt:1: error: expected \"level\""}, Case{"level x", "\"x\" cannot be used"},
                             Case{"level 1\nR R\nQ R", "bad.txt:3: error: no legend says what \"Q\" is"},
                             Case{"level 1\nmoves: 9", "bad.txt:2: error: no line begins with \"moves:\""},
                             Case{"level 1\nmoves 9\nmoves 8", "bad.txt:3: error: the level has this already"},
                             Case{"level 1\na = Arow Left\n", "bad.txt:2: error: \"Arow\" means nothing"},
                             Case{"level 1\na = Double Red\n", "bad.txt:2: error: a bubble has one colour, a Double has two"},
                             Case{"level 1\na = Red with Ghost Shut\n", "bad.txt:2: error: \"Shut\" means nothing"},
                             Case{"level 1\na = PacMan LeftDown\n", "bad.txt:2: error: \"LeftDown\" means nothing"},
                             Case{"level 1\nR R R\nR R", "bad.txt:1: error: a board has 5 rows or more"},
                             Case{"level 1\n" + board + "R R R", "bad.txt:7: error: row 6 of the board has 3 cells"},
                             Case{"level 1\nR R R\nR R R R\n" + board, "bad.txt:3: error: row 2 of the board has 4 cells"},
                             Case{"level 1\nR R R R\nR R\n" + board, "bad.txt:2: error: row 1 of the board has 4 cells"}}) {
        EXPECT_THAT(ProblemOf(each.text), HasSubstr(each.problem));
    }
    // The counter-check: the board used above is correct by itself, and a tab separates as well as
    // a space.
    EXPECT_EQ(ProblemOf("level 1\nmoves\t9\n" + board), "none");
}

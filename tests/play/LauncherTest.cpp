/*
 * Checks the launcher's queue of bullets and the generator that supplies them. The queue tests
 * write bullets as text, act on the board's panel and read the result back. The generator test has
 * an instance of its own and a fixed seed, so its draws are known in advance.
 */
#include <gmock/gmock.h>

#include "core/random/RandomDefine.h"
#include "play/model/BoardText.h"
#include "play/model/PanelData.h"
#include "play/model/RararaGenerator.h"
#include "tests/play/Board.h"

namespace Data::Play {
namespace {

using Generator::RararaGenerator;
using Panel::PanelData;
using PlayTest::Board;
using PlayTest::FillLauncher;
using testing::ElementsAre;

TEST(Launcher, MovesItsBulletsUpAndAround) {
    Board board(".");
    // act is a plain function pointer, so the lambdas below must capture nothing.
    struct Case {
        const char* before;
        void (*act)(PanelData&);
        const char* after;
    };
    auto advance = [](PanelData& panel) {
        panel.RararaDone(WaitType::Use);
        panel.PreToUse();
    };
    auto swap = [](PanelData& panel) { panel.RararaSwitch(); };
    auto push = [](PanelData& panel) { panel.StackAddItem(BoardText::ReadElement("O")); };
    for (auto [before, act, after] : {
             // A launcher of two keeps its second slot: RG moves up to G and a dot for the gap,
             // while RGBY shrinks to GBY.
             Case{"RG", advance, "G."},
             {"RGBY", advance, "GBY"},
             {"RG", swap, "GR"},
             {"RGBY", swap, "GBYR"},
             {"RGB", push, "ORGB"},
         }) {
        FillLauncher(before);
        act(board.Panel);
        EXPECT_EQ(PlayTest::Launcher(), after);
    }
}

TEST(Launcher, CountsItsPlainBubblesAndItsRoom) {
    Board board(".");
    PanelData& panel = board.Panel;
    FillLauncher("RGB");
    // The bomb replaces the bullet in use, so the count stays 3 and two plain bubbles are left.
    panel.AddRararaData(BoardText::ReadElement("BulletLaserBomb"), WaitType::Use);
    EXPECT_EQ(panel.GetCount(), 3);
    EXPECT_EQ(panel.GetColorCount(), 2);
    // A filler needs three of the six places: 3 + 3 fits, 4 + 3 does not, though a single bomb
    // still does.
    EXPECT_FALSE(panel.IsFull(BulletRararaType::RararaFiller));
    panel.AddRararaDataQueue(BoardText::ReadElement("B"));
    EXPECT_TRUE(panel.IsFull(BulletRararaType::RararaFiller));
    EXPECT_FALSE(panel.IsFull(BulletRararaType::LaserBomb));
}

TEST(Generator, TakesTheLevelsBulletsFirstThenDrawsByWeight) {
    RararaGenerator generator;
    Engine::OrderedMap<ItemColor, int> weights;
    weights.Set(ItemColor::Red, 1);
    weights.Set(ItemColor::Blue, 3);

    generator.SetBullet({BoardText::ReadElement("Y")});
    Random::RandomDefine::SetPlayRandomSeed(0);
    EXPECT_EQ(generator.Generate(1, weights)->Color, ItemColor::Yellow);
    EXPECT_EQ(Random::RandomDefine::PlayRandom.OldValue(), 0);  // nothing drawn

    std::vector<ItemColor> colors;
    // Red has 1 of 4 parts, so draws below 50 of 200 give red: 7 and 37 do, while 70 and 140 give
    // blue.
    for (int i = 0; i < 4; ++i) colors.push_back(generator.Generate(1, weights)->Color);  // draws 7, 70, 37, 140 of 200
    EXPECT_THAT(colors, ElementsAre(ItemColor::Red, ItemColor::Blue, ItemColor::Red, ItemColor::Blue));

    weights.Set(ItemColor::Red, 0);
    weights.Set(ItemColor::Blue, 0);
    // Zero weights yield a bubble without colour, but an empty list of colours yields red.
    EXPECT_EQ(generator.Generate(1, weights)->Color, ItemColor::None);
    EXPECT_EQ(generator.Generate(1, std::span<const ItemColor>{})->Color, ItemColor::Red);
}

}  // namespace
}  // namespace Data::Play

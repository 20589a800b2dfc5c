#include <gmock/gmock.h>

#include <numbers>

#include "engine/base/Random.h"
#include "engine/motion/SkeletonPlayer.h"
#include "play/view/element/ChangingViews.h"
#include "play/view/element/CreatureViews.h"
#include "play/view/element/TurningViews.h"
#include "tests/view/ViewTest.h"

namespace {

using namespace View::Play;
using namespace View::Play::Element;
using Data::Play::ItemColor;
using Data::Play::Element::ElementData;
using Engine::SkeletonPlayer;
using Engine::Vec2;
using Engine::Vec3;
using Utils::HexDir;

class ElementLookTest : public ViewTest {
protected:
    ~ElementLookTest() override { Engine::SetRandomSource({}); }
};

template <class View>
View& Shown(ShownBoard& board, int x, int y = 0) {
    return *board.View.GetElement<View>(board.At(x, y));
}
SkeletonPlayer& PuppetOf(const ElementView& view) { return *view.GetNode().GetBelow<SkeletonPlayer>(); }
std::string Playing(const ElementView& view) {
    auto* entry = PuppetOf(view).Current(0);
    return entry ? entry->Name() : "";
}

// Degrees from the middle of a part to one of its points.
float DirectionOf(const Engine::Node& part, Vec2 point) {
    Vec3 way = part.ToWorld(point) - part.Position();
    return std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>;
}

}  // namespace

TEST_F(ElementLookTest, AnIdleIsVariedOnceARoundHoweverOftenTheViewWasUsed) {
    ShownBoard board("Octopus:R");
    ElementData& octopus = board.At(0, 0);
    auto* view = &Shown<OctopusView>(board, 0);
    for (ItemColor color : {ItemColor::Blue, ItemColor::Green, ItemColor::Red}) {
        static_cast<Data::Play::Element::OctopusData&>(octopus).PaintColor = color;  // another skin begins anew
        board.View.RemoveElementView(octopus);
        ASSERT_EQ(board.View.AddElement(octopus), view);
    }

    int draws = 0, rounds = 0;
    Engine::SetRandomSource([&] { return ++draws * 1'000'000'007u; });
    PuppetOf(*view).Started.Add([&](const auto& entry) { rounds += entry.Loops(); });
    Frames(2 * 60 * 10);
    EXPECT_GT(rounds, 4);
    EXPECT_EQ(draws, 2 * rounds);  // which variant, and when
}

TEST_F(ElementLookTest, StepsThatWaitEndWithTheBinding) {
    ShownBoard board("Mirror:R Painter:R R");
    auto& mirror = Shown<MirrorView>(board, 0);
    auto& painter = Shown<PainterView>(board, 1);
    auto& bubble = Shown<ColorView>(board, 2);
    int calls = 0;
    auto call = [&] { ++calls; };
    mirror.RefreshColorView();
    painter.RotateColor(0.2f, call);
    bubble.RotateColor(0.2f, call);
    for (int x : {0, 1, 2}) board.View.RemoveElementView(board.At(x, 0));
    Frames(20);
    EXPECT_EQ(calls, 0);
    EXPECT_EQ(Playing(mirror), "");
    EXPECT_EQ(Playing(painter), "");
}

TEST_F(ElementLookTest, EveryDirectionIsShown) {
    ShownBoard board(R"(
        Arrow:Left Arrow:LeftUp Arrow:RightUp Arrow:Right . . .
         PacMan:Left PacMan:LeftUp PacMan:RightUp PacMan:Right PacMan:RightDown PacMan:LeftDown
        DirectChain:Left DirectChain:LeftUp DirectChain:RightUp DirectChain:Right DirectChain:RightDown DirectChain:LeftDown .)");
    constexpr float Directions[] = {180, 120, 60, 0, -60, -120};
    struct Case {
        int row;
        const char* part;
        Vec2 front;
    };
    for (Case each : {Case{2, "Arrow", {1, 0}}, Case{1, "Puppet", {-1, 0}}, Case{0, "Puppet", {0, 1}}}) {
        for (int x = 0; x < (each.row == 2 ? 4 : 6); ++x) {
            const Engine::Node& part = *Shown<ElementView>(board, x, each.row).GetNode().Child(each.part);
            float off = std::remainder(DirectionOf(part, each.front) - Directions[x], 360.0f);
            EXPECT_NEAR(off, 0, 0.1f) << each.part << " in row " << each.row << ", " << x;
        }
    }
}

TEST_F(ElementLookTest, ArrowsTurnTheShortWayAndFlipThroughBelow) {
    struct Case {
        HexDir from, to;
        float halfway;
    };
    for (Case each : {Case{HexDir::LeftUp, HexDir::RightUp, 90}, Case{HexDir::Right, HexDir::RightUp, 30},
                      Case{HexDir::Right, HexDir::Left, -90}, Case{HexDir::Left, HexDir::Right, -90}}) {
        ShownBoard board("Arrow");
        auto& arrow = Shown<ArrowView>(board, 0);
        arrow.Data->SetDir(each.from);
        arrow.RotateDir(0);
        arrow.Data->SetDir(each.to);
        Frames(1);
        bool hasEnded = false;
        arrow.RotateDir(1, [&] { hasEnded = true; });
        Engine::Node& part = *arrow.GetNode().Child("Arrow");
        float nearest = 360;
        for (int frame = 0; frame < 100; ++frame) {
            Frames(1, 0.01f);
            nearest = std::min(nearest, std::abs(std::remainder(DirectionOf(part, {1, 0}) - each.halfway, 360.0f)));
        }
        EXPECT_LT(nearest, 2) << Engine::EnumName(each.from) << " to " << Engine::EnumName(each.to);
        Frames(2);
        EXPECT_TRUE(hasEnded);
        Engine::Application::Close();
    }
}

TEST_F(ElementLookTest, AMonkeyIsReadyWhileItIsAimedAt) {
    ShownBoard board("DirectChain:Left");
    auto& monkey = Shown<DirectChainView>(board, 0);
    struct Step {
        HexDir dir;
        bool force, isResume;
        const char* pose;
    };
    for (Step step : {Step{HexDir::Left, false, false, "monkey_idle0"}, Step{HexDir::Left, true, false, "monkey_ready"},
                      Step{HexDir::Left, false, true, "monkey_idle0"}, Step{HexDir::RightUp, false, false, "monkey_ready"},
                      Step{HexDir::None, false, false, "monkey_idle0"}}) {
        monkey.RotateDir(step.dir, 0, step.force, step.isResume);
        EXPECT_EQ(Playing(monkey), step.pose);
        EXPECT_EQ(monkey.CurDir(), step.dir);
    }
}

TEST_F(ElementLookTest, TheMiddleOfABigElementShowsAllOfIt) {
    ShownBoard board(R"(
        . BigPot BigPot . SevenCellCoin SevenCellCoin .
         BigPot BigPot BigPot SevenCellCoin SevenCellCoin SevenCellCoin
        . BigPot BigPot . SevenCellCoin SevenCellCoin .)");
    std::vector<Engine::IntPair> shown;
    for (const auto& [z, row] : Data::Play::Grid::GridData::Instance()->GridElems()) {
        for (const auto& [key, host] : row) {
            const ElementView& view = *board.View.GetElement(*host->Follow.Get(key));
            if (view.Renderer().GetNode().IsActive()) shown.push_back(view.Data->Pos());
        }
    }
    EXPECT_THAT(shown, testing::UnorderedElementsAre(Engine::IntPair{1, 1}, Engine::IntPair{4, 1}));
}

TEST_F(ElementLookTest, SmokeKeepsItsLetterOutOfSight) {
    ShownBoard board("R+c R+Smoke");
    for (int x : {0, 1}) {
        board.View.RemoveElementView(board.At(x, 0));
        board.View.AddElement(board.At(x, 0));
        const Engine::Node& letter = *Shown<ElementView>(board, x).ObstacleObj->GetNode().Child("Letter");
        EXPECT_EQ(letter.IsActive(), x == 0);
    }
}

// The log tells of animations and pictures that are missing.
TEST_F(ElementLookTest, EveryActIsThere) {
    ShownBoard board(R"(
         Frog Frog:no Peacock Rabbit ScholarSheep SmokeBar PacMan Gear:yes Gear:no RainBow
        Pot:3 Pot:2 Pot:1 R+Ghost R+Devil R+RandomPaint R+Slime R+Spider R+PufferFish R+PufferFish! Octopus:B)");
    for (int x : {0, 1}) Shown<FrogView>(board, x, 1).PlayOpen();
    Shown<FrogView>(board, 1, 1).PlayThrow();
    Shown<PeacockView>(board, 2, 1).PlayActive();
    Shown<RabbitView>(board, 3, 1).PlayActive();
    Shown<ScholarSheepView>(board, 4, 1).PlayAction();
    Shown<SmokeBarView>(board, 5, 1).PlayDeath();
    Shown<PacManView>(board, 6, 1).PlayMove();
    for (int x : {7, 8}) Shown<GearView>(board, x, 1).DealFall();
    Shown<RainbowView>(board, 9, 1).ShowActiveAnimation();
    Frames(1);
    Shown<RainbowView>(board, 9, 1).RefreshColorView();
    Shown<OctopusView>(board, 10, 0).PlayReady();
    for (int x : {0, 1, 2}) {
        auto& pot = Shown<PotView>(board, x, 0);
        --pot.Data->Range;
        pot.ChangeRange();
    }
    auto creature = [&]<class Creature>(int x) -> Creature& {
        return dynamic_cast<Creature&>(*Shown<ElementView>(board, x, 0).MonsterObj);
    };
    creature.operator()<Monster::GhostView>(3).PlayDead();
    for (int x : {4, 5}) creature.operator()<Monster::AnimalView>(x).PlayFly();
    for (int x : {8, 9}) creature.operator()<Monster::PufferFishView>(x).SetPufferFishActive(x == 8, false);
    Frames(300);
}

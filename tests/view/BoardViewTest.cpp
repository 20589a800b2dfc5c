/*
 * Compares what the board shows with what the rules hold, from single bubbles to scrolling and the
 * aim. A ShownBoard is built from text whose last line is row 0. Tests then change the rules, pass
 * results to the Hub or call the View directly, and let frames run until the delayed effects are
 * due. The rules change at once while the views follow later, so several tests look at the gap
 * between the two. Views and their parts are used again, which is why others check that nothing is
 * left over from an earlier use.
 */
#include <gmock/gmock.h>

#include "autoplay/ViewCheck.h"
#include "core/message/Messager.h"
#include "play/model/GridData.h"
#include "play/model/PlayManager.h"
#include "play/shot/MoveGridCmd.h"
#include "play/view/ElementView.h"
#include "tests/view/ViewTest.h"

namespace {

using Data::Play::EliminateResult;
using Data::Play::ItemColor;
using Data::Play::Element::ElementData;
using Engine::Color;
using Engine::Node;
using Engine::Vec3;
using testing::DoubleNear;
using testing::ElementsAre;
using testing::IsEmpty;
using View::Play::ElementView;

class BoardViewTest : public ViewTest {};

TEST_F(BoardViewTest, EveryKindAndAllThatSitsOnOneIsShown) {
    ShownBoard board(R"(
        R Y B G I P K O RY RB YB
         Boom Black Clone Steel RainBow Cloud BlackHole HorLine Arrow Gear
        ChainBomb ElfBomb Coin Coin:5 Painter:R Mirror Pot SameBomb HexBomb SmokeBar DirectChain
         PacMan Frog Octopus:R ScholarSheep Puzzle:Miner Rabbit Peacock Ice(R) R+Mucus R+Elf
        R+ElfBomb R+LeftRotate R+RightRotate R+Random R+Cover R+Cover2 R+Smoke R+a R+Lock R+Ghost R+Ghost!
         R+Devil R+RandomPaint R+Slime R+Spider R+PufferFish R+PufferFish! Board1 G G G
        BulletLaserBomb BulletBlackHoleBomb BulletRainbowBomb BulletChainBomb BigPot SevenCellCoin G G G G G)");
    Frames(30);
    for (const auto& [z, row] : Data::Play::Grid::GridData::Instance()->GridElems()) {
        for (const auto& [key, element] : row) {
            // A big element lies on several cells but is one element in the grid. Each cell has
            // follower data with a view of its own, so the follower for this key is looked up
            // instead.
            const ElementData& shown = element->IsBigElement() ? *element->Follow.Get(key) : *element;
            EXPECT_TRUE(board.View.GetElement(shown)) << static_cast<int>(element->GetElementType());
        }
    }
}

// Peacocks and levels mix any two colours. The log tells of pictures that are missing.
TEST_F(BoardViewTest, EveryPairOfColoursIsShown) {
    constexpr std::string_view Colors = "RYBGIPKO";
    std::string row;
    // Each pair appears once, in one order: 8 letters give 7 + 6 + ... + 1 = 28 bubbles. For the
    // last letter the rest is empty, which substr allows when the start equals the length.
    for (std::size_t i = 0; i < Colors.size(); ++i) {
        for (char other : Colors.substr(i + 1)) row += {Colors[i], other, ' '};
    }
    ShownBoard board(row);
    EXPECT_THAT(View::Play::CompareViewsWithRules(), IsEmpty());
}

TEST_F(BoardViewTest, APlankThatIsBlownUpTakesAllItsPiecesAlong) {
    ShownBoard board("R Board1:Left Board1:Left Board1:Left G");
    ::Pool::Ref<ElementData> plank = &board.At(2, 0);
    // EliminateElement runs first, as an argument, so the rules have lost the plank before the hub
    // hears of it. The views wait 0.5 seconds, and until then the three pieces are shown without
    // anything behind them.
    board.Hub.DealEliminateResult(*plank, Logic::Play::PlayManager::Instance()->EliminateElement(*plank, nullptr), 0.5f);
    EXPECT_THAT(View::Play::CompareViewsWithRules(), testing::SizeIs(3));  // not before its time
    Frames(10);
    EXPECT_THAT(View::Play::CompareViewsWithRules(), IsEmpty());
}

TEST_F(BoardViewTest, ACoverFromAHauntedBubbleIsSolidOnTheNext) {
    ShownBoard board("R+Cover+Ghost! G");
    ElementView &haunted = *board.View.GetElement(board.At(0, 0)), &next = *board.View.GetElement(board.At(1, 0));
    auto* cover = haunted.ObstacleObj->Get<Engine::SpriteRenderer>();
    // The ghost makes the cover see-through. Without this the test would prove nothing, as the
    // alpha would be 1 from the start.
    ASSERT_LT(cover->Alpha(), 1);
    board.Hub.DealEliminateResult(board.At(0, 0), EliminateResult::CoverObstacleType, 0);
    Frames(2);
    board.View.AddObstacle(Data::Play::ObstacleType::Cover, next);
    // The removed cover object is handed out again for the next bubble, so its alpha has to be set
    // back on reuse.
    ASSERT_EQ(&next.ObstacleObj->GetNode(), &cover->GetNode());
    EXPECT_EQ(cover->Alpha(), 1);
}

TEST_F(BoardViewTest, TwoHitsTakeADoubleCoverInWhicheverOrderTheyAreShown) {
    ShownBoard board("R+Cover2 G+Cover2");
    for (int column : {0, 1}) {
        ElementData& covered = board.At(column, 0);
        // The second layer goes at 0.1 in the first column and at 0.5 in the other, while the
        // first layer goes at 0.3 in both. So each order is played once, and no cover may be left
        // either way.
        board.Hub.DealEliminateResult(covered, EliminateResult::CoverObstacleType2, column == 0 ? 0.1f : 0.5f);
        board.Hub.DealEliminateResult(covered, EliminateResult::CoverObstacleType, 0.3f);
        Frames(60);
        EXPECT_FALSE(board.View.GetElement(covered)->ObstacleObj) << column;
    }
}

TEST_F(BoardViewTest, SlimeThatGrowsBackBeforeItsLossIsShownStays) {
    ShownBoard board("R+Slime G");
    ElementData& slimed = board.At(0, 0);
    board.Hub.DealEliminateResult(slimed, Logic::Play::PlayManager::Instance()->EliminateElement(slimed, nullptr), 0.5f);
    // The rules took the slime off in the line above, and its loss is due on screen in 0.5
    // seconds. When that moment comes, the new slime must not be taken away with the old one.
    slimed.SetMonsterType(Data::Play::MonsterType::Slime);
    Frames(10);
    EXPECT_THAT(View::Play::CompareViewsWithRules(), IsEmpty());
}

TEST_F(BoardViewTest, OnlyRowsBelowTheVisibleLineHaveViews) {
    ShownBoard board(R"(
         R R
        R R R)");
    ElementData &low = board.At(0, 0), &high = board.At(0, 1);
    board.View.RemoveElementView(low);
    board.View.RemoveElementView(high);
    // With the line at 1, row 0 gets a view and row 1 does not. Passing true to AddElement
    // overrides the line.
    board.View.SetVisibleLine(1);
    EXPECT_TRUE(board.View.AddElement(low));
    EXPECT_FALSE(board.View.AddElement(high));
    EXPECT_FALSE(board.View.GetElement(high));
    EXPECT_TRUE(board.View.AddElement(high, true));
    EXPECT_TRUE(board.View.GetElement(high));
}

TEST_F(BoardViewTest, AScrollShowsItsRowsWhereverPacMenHaveWalked) {
    // The lines stand from row 16 down to row 14. The dot leaves cell (1, 15) free, and the two
    // pac men are at (0, 14) and (2, 14).
    std::string text = "G G G G G G G G G G G\n G . G G G G G G G G\nPacMan G PacMan G G G G G G G G";
    // Seven pairs add 14 lines, which makes 17 rows, numbered 0 to 16.
    for (int pair = 0; pair < 7; ++pair) text += "\n G G G G G G G G G G\nG G G G G G G G G G G";
    ShownBoard board(text);
    auto& grid = *Data::Play::Grid::GridData::Instance();
    ElementData &early = board.At(0, 14), &late = board.At(2, 14);
    board.View.AddElement(early, true);  // it has come from below
    // Emptying the lowest three rows in both the rules and the views gives the board a reason to
    // scroll.
    for (int y : {0, 1, 2}) {
        for (const auto& element : grid.GetElements(y)) {
            grid.RemoveElement(*element);
            board.View.RemoveElementView(*element);
        }
    }

    auto scroll = ::Pool::Make<Logic::Play::PlayCmd::MoveGridCmd>();
    scroll->Init(grid.MinLine);
    scroll->OnExecute();
    // The move falls between the two halves of the command. The pac man is now in row 15, which is
    // not below the visible line, yet it was in a row that this scroll brings in and must get its
    // view.
    grid.MoveElement(late, Utils::Hex::VecToHex(1, 15));  // the rules are ahead
    scroll->OnViewExecute();
    ASSERT_EQ(board.View.VisibleLine(), 15);
    EXPECT_TRUE(board.View.GetElement(board.At(1, 14)));
    EXPECT_TRUE(board.View.GetElement(late));
}

TEST_F(BoardViewTest, ASecondViewOfAnElementTakesThePlaceOfTheFirst) {
    ShownBoard board("R");
    ElementData& element = board.At(0, 0);
    ElementView* first = board.View.GetElement(element);
    ElementView* second = board.View.AddElement(element);
    ASSERT_NE(first, second);
    // The lookup has to lead to the new view, and the old one has to be both hidden and unbound,
    // or two views would claim one element.
    EXPECT_EQ(board.View.GetElement(element), second);
    EXPECT_FALSE(first->GetNode().IsActive());
    EXPECT_FALSE(first->Data);
}

TEST_F(BoardViewTest, AViewThatIsUsedAgainHasForgottenEverything) {
    ShownBoard board("R+Cover G");
    ElementView& view = *board.View.GetElement(board.At(0, 0));
    bool hasRun = false;
    // The view is loaded with running tweens, a material, a fade, a colour and a pending callback,
    // so that each of them could leak into its next use.
    view.SetTween(Engine::MoveLocalTo(view.GetNode(), {5, 5}, 3));
    Engine::ScaleTo(view.GetNode(), 3, 3);  // one that nobody registered
    view.SetMaskMaterial();
    ASSERT_TRUE(view.Renderer().GetMaterial());
    view.GrayAnim();
    view.SetFade(0.2f, true);
    view.SetColor({1, 0, 0, 1}, true);
    view.After(0.5f, [&] { hasRun = true; });
    Frames(1);

    ElementData& other = board.At(1, 0);
    // The order counts: the view given back last is the first to be handed out, so the cover's
    // view has to be removed second to come back for the other bubble.
    board.View.RemoveElementView(other);
    board.View.RemoveElementView(board.At(0, 0));
    ASSERT_EQ(board.View.AddElement(other), &view);
    Vec3 place = view.GetNode().LocalPosition(), scale = view.GetNode().LocalScale();
    // Long enough for the callback due after 0.5 seconds to have run if it had survived.
    Frames(40);

    EXPECT_EQ(view.GetNode().LocalPosition(), place);
    EXPECT_EQ(view.GetNode().LocalScale(), scale);
    EXPECT_EQ(view.Renderer().GetColor(), Color());
    EXPECT_FALSE(view.Renderer().GetMaterial());
    EXPECT_FALSE(view.ObstacleObj);
    EXPECT_FALSE(hasRun);
}

TEST_F(BoardViewTest, ABusyTweenPlaceRefusesAnotherTween) {
    ShownBoard board("R+Elf");
    ElementView& view = *board.View.GetElement(board.At(0, 0));
    Engine::Tween first = Engine::Timer(1, [] {});
    view.SetTween2(first);
    // The first tween holds the place for 1 second. The second is turned away with a line in the
    // log, and KillTween then stops the first.
    view.SetTween2(Engine::Timer(2, [] {}));
    EXPECT_THAT(TakeLines(), ElementsAre("有正在运行的Tween2, Color, Elf, None, None"));
    view.KillTween(false);
    EXPECT_FALSE(first.IsPlaying());
}

TEST_F(BoardViewTest, ANewScrollEndsTheOldOne) {
    ShownBoard board("R");
    board.View.MoveGrid(0, 0);
    float rest = board.View.GetWorldPosY(0);
    int ended = 0;
    board.View.MoveGrid(10, 1, [&] { ++ended; });
    Frames(5);
    EXPECT_TRUE(board.View.IsMoving);
    // A scroll that takes no time replaces the one under way. The old callback is dropped, not
    // called early: ended is 10, where 11 would mean that both had run.
    board.View.MoveGrid(0, 0, [&] { ended += 10; });
    Frames(20);
    EXPECT_FALSE(board.View.IsMoving);
    EXPECT_FLOAT_EQ(board.View.GetWorldPosY(0), rest);
    EXPECT_EQ(ended, 10);
}

TEST_F(BoardViewTest, ABoardThatMayNotScrollStillAnswers) {
    ShownBoard board("R");
    float rest = board.View.GetWorldPosY(0);
    bool hasEnded = false;
    board.View.SetCanMoveGrid(false);
    board.View.MoveGrid(3, 1, [&] { hasEnded = true; });
    // No frame has run yet, so the callback came from within MoveGrid. A caller that waits for the
    // end of a scroll is not left hanging.
    EXPECT_TRUE(hasEnded);
    EXPECT_FLOAT_EQ(board.View.GetWorldPosY(0), rest);
}

// --- what hits look like

struct Shown {
    EliminateResult result;
    float called;  // seconds until the call, below 0: never
    // Whether the element still has its view when the frames are over.
    bool staysBound;
    float next;  // what the caller is told
};
// GoogleTest finds this by its name and argument type, and prints the result's name in failures
// instead of raw bytes.
void PrintTo(const Shown& shown, std::ostream* out) { *out << Engine::EnumName(shown.result); }

class ResultTest : public BoardViewTest, public testing::WithParamInterface<Shown> {};

TEST_P(ResultTest, CallsBackOnceAtItsTime) {
    ShownBoard board("R+Cover G");
    ElementData& element = board.At(0, 0);
    int calls = 0;
    // called keeps its -1 if no call comes, which matches the -1 in the table.
    double start = Engine::Clock::Time(), called = -1;
    float next = board.Hub.DealEliminateResult(element, GetParam().result, 1, ItemColor::Blue, [&] {
        ++calls;
        called = Engine::Clock::Time() - start;
    });
    bool isBoundAtOnce = board.View.GetElement(element);
    Frames(50);
    EXPECT_EQ(calls, GetParam().called < 0 ? 0 : 1);
    // Calls happen on whole frames, so the time may be off by up to a quarter of a second.
    EXPECT_THAT(called, DoubleNear(GetParam().called, 0.25));
    EXPECT_EQ(static_cast<bool>(board.View.GetElement(element)), GetParam().staysBound);
    // Only RemoveView lets go of the view within the call. The other results that end without one
    // keep it at least until the call returns.
    EXPECT_EQ(isBoundAtOnce, GetParam().result != EliminateResult::RemoveView);
    EXPECT_EQ(next, GetParam().next);
}

// Times include the delay of 1 second that the test passes in. Eliminate calls back at 1, when the
// delay is over; Remove calls at 3, two seconds later; Effect calls at 0 and does not wait at all.
// The last number is the return value, for example 1.5 for Eliminate.
INSTANTIATE_TEST_SUITE_P(
    All, ResultTest,
    testing::Values(Shown{EliminateResult::None, -1, true, 0}, Shown{EliminateResult::Eliminate, 1, false, 1.5f},
                    Shown{EliminateResult::FirstEliminate, 1, false, 1.5f}, Shown{EliminateResult::CoverObstacleType, 3, true, 0},
                    Shown{EliminateResult::Effect, 0, true, 0}, Shown{EliminateResult::Remove, 3, false, 0},
                    Shown{EliminateResult::AddChangeColor, 1, true, 0}, Shown{EliminateResult::SmokeObstacleType, 1, true, 0},
                    Shown{EliminateResult::RemoveAndSmoke, 3, false, 0}, Shown{EliminateResult::ChangeColor, 1, true, 1.5f},
                    Shown{EliminateResult::CoverObstacleType2, 3, true, 0}, Shown{EliminateResult::BlackHoleAbsorb, -1, true, 0},
                    Shown{EliminateResult::GetSmoke, 1, true, 0}, Shown{EliminateResult::RemoveView, -1, false, 0},
                    Shown{EliminateResult::CoverSlime, 3, true, 0}, Shown{EliminateResult::EffectAndSmoke, 1, true, 0},
                    Shown{EliminateResult::CoverDone, -1, true, 0}));

TEST_F(BoardViewTest, ResultsOfElementsOutOfSightAreCalledBackAtOnce) {
    for (auto result :
         {EliminateResult::Eliminate, EliminateResult::Remove, EliminateResult::ChangeColor, EliminateResult::Pot1}) {
        ShownBoard board("R");
        ElementData& element = board.At(0, 0);
        board.View.RemoveElementView(element);
        int calls = 0;
        // The delay of 1 second is skipped when there is no view to wait for, so the call is
        // counted before any frame has run.
        board.Hub.DealEliminateResult(element, result, 1, ItemColor::Blue, [&] { ++calls; });
        EXPECT_EQ(calls, 1) << Engine::EnumName(result);
        // Each round builds a board of its own, so the application is closed before the next one
        // starts.
        Engine::Application::Close();
    }
}

TEST_F(BoardViewTest, LettersFlyEvenWhenTheirBubbleIsGoneAtOnce) {
    ShownBoard board("R+c");
    // Taken before the hit, because the bubble is eliminated without delay and its place could not
    // be asked for later.
    Vec3 place = board.View.GetWorldPos(board.At(0, 0));
    std::vector<std::pair<int, Vec3>> letters;
    Message::Messager::Add(Message::MessageCmd::DailyPuzzleWordsFly,
                           Engine::Delegate<void(Vec3, int)>([&](Vec3 from, int letter) {
                               letters.push_back({letter, from});
                           }));
    board.Hub.AddWordInfo(board.At(0, 0), 2);
    board.Hub.DealEliminateResult(board.At(0, 0), EliminateResult::Eliminate, 0);
    Frames(5);
    EXPECT_THAT(letters, ElementsAre(std::pair(2, place)));
    EXPECT_EQ(board.Hub.GetWordInfo(board.At(0, 0)), -2);
}

// --- the aim

int CountActive(const Node& parent) {
    // Looks at direct children only. Pieces kept for later use are inactive and do not count.
    return static_cast<int>(std::ranges::count_if(parent.Children(), [](const Node* node) { return node->IsActive(); }));
}

TEST_F(BoardViewTest, TheAimIsDrawnWithAsManyPiecesAsItNeeds) {
    ShownBoard board("R R R");
    const Node& line = *board.View.GetNode().Child("Line");
    const Node& markers = board.View.GetHolder(View::Play::HolderId::TargetPos);
    // Five points make four pieces. The second and third points are equal, so the second piece has
    // no length and no direction of its own.
    std::vector<Vec3> points{{0, -4}, {4, 0}, {4, 0}, {-4, 3}, {0, 5}};
    std::vector<Utils::Hex> cells{{0, 0, 0}, {1, -1, 0}, {2, -2, 0}};

    board.View.DrawLine(points, ItemColor::Red);
    board.View.ShowTargetRange(cells);
    EXPECT_EQ(CountActive(line), 4);
    EXPECT_EQ(CountActive(markers), 3);
    // From (0, -4) to (4, 0) the line runs up and to the right. Angles count from straight up, so
    // this is -45 and not 45.
    EXPECT_EQ(line.Children()[0]->Angles().z, -45);
    EXPECT_FALSE(std::isnan(line.Children()[1]->Angles().z));

    std::size_t made = markers.Children().size();
    // Two points need one piece. The others are switched off, and the later call with three cells
    // finds its markers again without making new ones.
    board.View.DrawLine(std::span(points).first(2), ItemColor::Red);
    board.View.ShowTargetRange(std::span(cells).first(1));
    EXPECT_EQ(CountActive(line), 1);
    EXPECT_EQ(CountActive(markers), 1);
    board.View.ShowTargetRange(cells);
    EXPECT_EQ(markers.Children().size(), made);

    // Hiding the line takes the target markers away too, although they hang below another node.
    board.View.HideLine();
    EXPECT_FALSE(line.IsActive());
    EXPECT_EQ(CountActive(markers), 0);
}

}  // namespace

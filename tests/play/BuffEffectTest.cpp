// What elves, owls, clouds and devils do later in a turn, and boosters before the first.
#include <gmock/gmock.h>

#include "core/config/LevelTables.h"
#include "core/random/RandomDefine.h"
#include "play/effects/FlyEffect.h"
#include "play/effects/GameStartBrushEffect.h"
#include "play/effects/GameStartElfEffect.h"
#include "play/effects/GameStartPaintEffect.h"
#include "play/effects/HexPainterEffect.h"
#include "play/effects/MatchEffect.h"
#include "play/effects/PlayEffectFactory.h"
#include "play/effects/RandomHexEffect.h"
#include "play/effects/ScholarSheepEffects.h"
#include "play/effects/SmokeBarEffect.h"
#include "play/model/BoardText.h"
#include "tests/play/Board.h"
#include "tests/play/Recount.h"

namespace Logic::Play::PlayEffect {
namespace {

using namespace Data::Play;
using Data::Random::RandomDefine;
using PlayTest::Board;
using PlayTest::BoardFault;

// Runs single effects from PlayEffectFactory on small boards and checks the board, mostly with
// BoardFault as well. Act executes an effect for the element that caused it, or for null with the
// boosters, which no element causes. Elves, owls and sheep are read from text and stay off the
// board, since their effects come after they have gone. Tests that loop over seeds set them after
// building the Board, whose constructor sets seed 1.
template <class Effect>
void Act(ElementData* element) {
    PlayEffectFactory::Pop<Effect>()->Execute(element);
}

int CountOf(Board& board, const std::function<bool(const ElementData&)>& test) {
    int count = 0;
    for (const auto& element : ElementsIn({board.Grid.MinLine, board.Grid.MaxLine})) count += test(*element);
    return count;
}

// Only the three greens touch each other as a group of three; the reds and the blues are pairs. So
// the elf has to take green with each seed. The Clone beside them turns into a G.
TEST(BuffEffect, AnElfTakesAGroupWorthHitting) {
    auto gone = BoardText::ReadElement("B+Elf");
    for (int seed = 1; seed < 6; ++seed) {
        Board board(R"(
            R R Boom G Steel
             Black . G Clone
            B B . G .)");
        RandomDefine::SetPlayRandomSeed(seed);
        Act<RandomOneEffect>(gone);
        EXPECT_TRUE(board.Shows(R"(
            R R Boom . Steel
             Black . . G
            B B . . .)"));
        // Match points, 10 for each of the three greens, not the 20 for a destroyed element.
        EXPECT_EQ(board.Game.Score, 3 * 10);
        EXPECT_EQ(BoardFault(), "");
    }
}

TEST(BuffEffect, AnElfBombBlowsUpSevenCells) {
    auto gone = BoardText::ReadElement("B+ElfBomb");
    Board board(R"(
        R R+Lock R Y
         Boom Y Steel
        G . . G)");
    Act<RandomHexEffect>(gone);
    EXPECT_EQ(CountOf(board, [](const ElementData& element) { return element.IsSameElementType(ElementType::Steel); }), 1);
    // The test fixes no exact cells: the steel has to stay and at least one of the three reds has
    // to go.
    EXPECT_LT(CountOf(board, [](const ElementData& element) { return element.Color == ItemColor::Red; }), 3);
    EXPECT_EQ(BoardFault(), "");
}

TEST(BuffEffect, AnOwlPaintsOverWhatHarms) {
    Board board(R"(
        G G G G G
         G G Steel G
        G G G G G)");
    board.Game.Round = 1;
    auto gone = BoardText::ReadElement("R+RandomPaint");
    Act<HexPainterEffect>(gone);
    // The patch is the steel's cell and the six around it: two cells above, three in its own row
    // and two below.
    EXPECT_TRUE(board.Shows(R"(
        G G R R G
         G R R R
        G G R R G)"));
    // The text can't show whether the groups followed the new colours; all seven cells must also
    // have become one red group.
    EXPECT_EQ(board.Grid.GetCellGroup(board.At(2, 1).GetEliminateGroupId(ItemColor::Red))->GetCount(), 7);
    EXPECT_EQ(BoardFault(), "");
}

TEST(BuffEffect, OneCloudBringsALetterThatTheWordNeeds) {
    ::Config::ConfWordInfo word;
    word.Word = "cocoa";
    ::Config::ConfWordInfo::Data.Set(7, word);
    auto sheep = BoardText::ReadElement("ScholarSheep");
    for (int seed = 1; seed < 9; ++seed) {
        Board board(R"(
            R R Y Y G G B
             R R Y Y G G
            . . . . . . .)");
        board.Game.WordId = 7;
        board.Game.InitWord(5);
        // Letters count from 0, so 1 and 3 are both the o's of "cocoa". What the word still needs
        // is c, c and a.
        board.Game.SetWord(1, true);
        board.Game.SetWord(3, true);
        RandomDefine::SetPlayRandomSeed(seed);
        Act<ScholarSheepSmokeEffect>(sheep);

        std::string letters;
        GroupIds groups;
        for (const auto& element : ElementsIn({0, 2})) {
            if (element->ObstacleType != ObstacleType::Smoke) continue;
            // Word is the letter's place in the alphabet, with 0 for a.
            letters += static_cast<char>('a' + static_cast<Obstacle::SmokeData&>(*element->ObstacleData).Word);
            groups.Add(element->GetEliminateGroupId(element->Color));
        }
        EXPECT_EQ(letters.size(), 3u);
        // Exactly one of the three clouds may carry a c or an a. An o counts as not needed, since
        // both are already found.
        EXPECT_EQ(std::count_if(letters.begin(), letters.end(), [](char letter) { return letter == 'c' || letter == 'a'; }), 1)
            << letters;
        // Three different group ids mean that no two clouds share a group.
        EXPECT_EQ(groups.Count(), 3);
    }
    ::Config::ConfWordInfo::Data.Clear();
}

// Two bars with two clouds each would want four cells, but only R, G and B can take one: Y has a
// cover and the bars themselves stay as they are. The second bar finds just one bubble left.
TEST(BuffEffect, ASmokeBarCoversTwoOthers) {
    Board board("SmokeBar R G SmokeBar Y+Cover B");
    Act<SmokeBarEffect>(&board.At(0, 0));
    Act<SmokeBarEffect>(&board.At(3, 0));
    EXPECT_TRUE(board.Shows("SmokeBar R+Smoke G+Smoke SmokeBar Y+Cover B+Smoke"));
}

TEST(FallEffect, ADevilCarriesItsBubbleBackToAFreeCell) {
    Board board(R"(
        G G G
         R .
        B+Devil . .)");
    ::Pool::Ref<ElementData> bubble = &board.At(0, 0);
    // The Ref taken above holds the bubble while it is off the grid.
    board.Grid.RemoveElement(*bubble);
    auto fly = PlayEffectFactory::Pop<FlyEffect>();
    fly->SetMinLine(1);
    fly->Execute(bubble);
    // Names no cell, but asks that the grid and the bubble agree on where it is.
    EXPECT_EQ(board.Grid.ElementAt(bubble->HexPos), bubble.Get());
    EXPECT_FALSE(bubble->IsDead);
    EXPECT_EQ(BoardFault(), "");
}

// Once the bubble is taken off, no element is left on the board. Its cells are all empty and still
// none will do, so the bubble has to end up dead.
TEST(FallEffect, WithoutAFreeCellItFalls) {
    Board board(". . .\n . .\n. . .\n . .\nB+Devil . .");
    ::Pool::Ref<ElementData> bubble = &board.At(0, 0);
    board.Grid.RemoveElement(*bubble);
    Act<FlyEffect>(bubble);
    EXPECT_TRUE(bubble->IsDead);
}

TEST(Booster, ThreeElvesSpreadOverTheRows) {
    std::string rows;
    // Each row has a single plain bubble, R or G, beside Boom or Steel, so an elf on the wrong
    // kind of element would show.
    for (int i = 0; i < 6; ++i) rows += "Boom R Boom . . . . . . . .\n G Steel . . . . . . . .\n";
    for (int seed = 1; seed < 6; ++seed) {
        Board board(rows);
        RandomDefine::SetPlayRandomSeed(seed);
        Act<GameStartElfEffect>(nullptr);
        std::vector<int> bands;
        for (const auto& element : ElementsIn({0, board.Grid.MaxLine})) {
            if (element->BuffType != BuffType::Elf) continue;
            EXPECT_TRUE(element->IsSameElementType(ElementType::Color));
            // Counted from CurMinLine, rows 0 to 2 are band 0, rows 3 to 5 band 1 and rows 6 to 8
            // band 2.
            bands.push_back((element->PosY - board.Grid.CurMinLine) / 3);
        }
        // Wants exactly three elves, one for each band, and relies on ElementsIn going through the
        // rows from the bottom up.
        EXPECT_THAT(bands, testing::ElementsAre(0, 1, 2));
    }
}

// The steel in column 8 leaves the right side one bubble short, so the stroke goes to the left. It
// covers three cells in each row, columns 3 to 5 at the bottom and 2 to 4 in the two rows above,
// in the colour of the bullet in use.
TEST(Booster, TheBrushTakesTheSideWithMoreBubbles) {
    Board board(R"(
        G G G G G G G G G G G
         G G G G G G G G Steel G
        G G G G G G G G G G G)");
    board.Grid.CurMinLine = 0;
    PlayTest::FillLauncher("RB");
    Act<GameStartBrushEffect>(nullptr);
    EXPECT_TRUE(board.Shows(R"(
        G G R R R G G G G G G
         G G R R R G G G Steel G
        G G G R R R G G G G G)"));
    EXPECT_EQ(BoardFault(), "");
}

// The four blues and the three yellows turn red, the colour in use, not that of the next bullet.
// The greens and the RG beside them stay.
TEST(Booster, PaintGivesTheLargestGroupsTheColorOfTheLauncher) {
    Board board(R"(
        G G RG Y Y
         B . . Y
        B B B . .)");
    PlayTest::FillLauncher("RB");
    auto paint = PlayEffectFactory::Pop<GameStartPaintEffect>();
    paint->Init(2);
    paint->Execute(nullptr);
    EXPECT_TRUE(board.Shows(R"(
        G G RG R R
         R . . R
        R R R . .)"));
    EXPECT_EQ(BoardFault(), "");
}

}  // namespace
}  // namespace Logic::Play::PlayEffect

// What special elements do to the board when their effects run.
#include <gmock/gmock.h>

#include "engine/base/Enum.h"
#include "play/effects/AimedEffects.h"
#include "play/effects/BlockHoleEffect.h"
#include "play/effects/BombEffects.h"
#include "play/effects/ChainBombEffect.h"
#include "play/effects/CollectEffects.h"
#include "play/effects/CreatureEffects.h"
#include "play/effects/ElfBombEffect.h"
#include "play/effects/IceEffect.h"
#include "play/effects/KillMeEffect.h"
#include "play/effects/LineEffects.h"
#include "play/effects/PainterEffect.h"
#include "play/effects/PlayEffectFactory.h"
#include "play/effects/RainbowEffects.h"
#include "play/effects/ScholarSheepEffects.h"
#include "play/model/ElementKinds.h"
#include "play/shot/EffectCmds.h"
#include "tests/play/Board.h"
#include "tests/play/Recount.h"

namespace Logic::Play::PlayEffect {
namespace {

using namespace Data::Play;
using PlayTest::Board;
using PlayTest::BoardFault;

// Runs one effect at a time and checks the board, the points and BoardFault. Act marks an element
// as CanEffect and executes an effect from the factory on it, without the commands of a turn, so
// whatever it sets off stays armed in Grid.ListEffect. ActAll works through that list where later
// steps matter too. The two constants repeat values from the tables in Board.cpp and have to
// change with them.
constexpr int Destroy = 20, BlackHole = 40;  // points in the tests' tables

// Setting the state takes the place of the hit that would come first in play, so a test can start
// right at the effect.
template <class Effect>
void Act(ElementData& element) {
    element.ElementState = ElementState::CanEffect;
    PlayEffectFactory::Pop<Effect>()->Execute(&element);
}

// Function pointers let effects of different classes stand in one table. The score is the total
// after the effect, with the acting element's own points in it.
struct Case {
    const char* name;
    void (*run)(ElementData&);
    int x, y;  // the element whose effect runs
    const char* before;
    const char* after;
    int score;
};

TEST(Effect, LeavesTheBoardAsItsKindSays) {
    // In the first case R, G and the Boom itself pay 3 * 20 = 60; the HexBomb is only armed and
    // pays nothing yet. The black-hole bullet swallows its six neighbours, steel among them, for 6
    // * 40, and 20 for itself make 260.
    const Case cases[] = {
        {"a bomb arms another and spares steel", Act<BoomEffect>, 0, 1, "R G R\n Boom Steel\nHexBomb . Y+Cover",
         ". . R\n . Steel\nHexBomb . Y+Cover", 3 * Destroy},
        {"a hex bomb reaches three cells, and smoke beside them goes", Act<HexBombEffect>, 1, 0,
         "B . . B G .\n G . . Y+Smoke .\nR HexBomb . Steel R R", ". . . B G .\n . . . Y .\n. . . Steel . R", 5 * Destroy},
        {"the black-hole bullet swallows all that is not armed yet", Act<SuperBoomEffect>, 1, 1,
         "R Boom BlackHole G\n Steel BulletBlackHoleBomb Arrow:Left\nR R+Cover2 G+Ghost! G", "R . . G\n . . .\nR . . G",
         6 * BlackHole + Destroy},
        {"a line bomb clears its row", Act<HorLineEffect>, 2, 0, "R+Smoke G+Smoke G G\nR Steel HorLine B+Cover RG",
         "R G G G\n. Steel . B .", 3 * Destroy},
        {"a short line bomb reaches two cells", Act<LaserBombEffect>, 3, 0, "R R R HorLine R R R", "R . . . . . R", 5 * Destroy},
        {"an arrow flies through gaps and steel", Act<ArrowEffect>, 1, 0, "R . G R\n . Steel G\nG Arrow:RightUp B .",
         "R . . R\n . Steel G\nG . B .", 2 * Destroy},
        {"a chain without a direction finds its only neighbour", Act<DirectChainEffect>, 0, 0, "R G R\n . .\nDirectChain B Y",
         "R G R\n . .\n. . .", 3 * Destroy},
        {"an octopus paints single bubbles and sets painters off", Act<OctopusEffect>, 0, 0, "Octopus:B R RG Steel Painter:G Y",
         ". B RG Steel Painter:G:2 B", Destroy},
        {"a painter paints within two cells", Act<PainterEffect>, 0, 0, "R G R\n RB .\nPainter:B G Black",
         "B B R\n B .\n. B Black", Destroy},
        {"a rainbow clears the groups of its colour", Act<RainbowEffect>, 1, 0, "R Y R\n RY Y\nR RainBow:R G",
         ". Y .\n . Y\n. . G", 5 * Destroy},
        {"a rainbow bullet of two colours wants both", Act<ShootRainbowEffect>, 0, 0,
         "R RY Y\n Mirror:R RY\nBulletRainbowBomb . .", "R . Y\n Mirror:R .\n. . .", 3 * Destroy},
        {"what the owl leaves behind may be two groups", Act<KillMeEffect>, 1, 0, "R R+RandomPaint R", "R . R", Destroy},
        {"a coin of seven cells clears all there is", Act<SevenCellCoinEffect>, 1, 1,
         "Steel SevenCellCoin SevenCellCoin R\n SevenCellCoin SevenCellCoin SevenCellCoin\n"
         "Coin:5 SevenCellCoin SevenCellCoin Boom+Cover",
         "", 4 * Destroy},
        {"smoke bars go at once", Act<KillMeEffect>, 0, 0, "SmokeBar+Cover R", ". R", Destroy},
        {"ice frees what is in it, and gives it its creature", Act<IceEffect>, 0, 0, "Ice(Y+Cover)+Lock Y", "Y+Cover+Lock Y", 0},
    };
    for (const Case& test : cases) {
        Board board(test.before);
        ElementData& element = board.At(test.x, test.y);
        // The text gives this bullet no colours, so they are set here, and IsDoubleColor has to go
        // with them. With red and yellow it takes only the two RY bubbles and itself, and the
        // plain R and Y stay.
        if (element.GetElementType() == ElementType::BulletRainbowBomb) {
            element.Color = ItemColor::Red | ItemColor::Yellow;
            element.IsDoubleColor = true;
        }
        test.run(element);
        EXPECT_TRUE(board.Shows(test.after)) << test.name;
        EXPECT_EQ(board.Game.Score, test.score) << test.name;
        EXPECT_EQ(BoardFault(), "") << test.name;
    }
}

// One without would only fall.
TEST(Effect, WhateverWaitsForAHitHasOne) {
    using enum ElementState;
    for (const Element::Kind& kind : Element::Kinds()) {
        // Kinds that start in one of these two states need no entry. A new kind with another first
        // state fails here until EffectCmds.cpp knows it.
        if (kind.FirstState == None || kind.FirstState == CanEliminate) continue;
        EXPECT_TRUE(PlayCmd::HasEffect(kind.Type)) << "EffectCmds.cpp lacks " << Engine::EnumName(kind.Type);
    }
}

// Runs what is due until nothing is, as the passes of a turn do.
template <class Effect>
void ActAll(Board& board) {
    while (!board.Grid.ListEffect.empty()) {
        // Takes the list away before running it, because effects add to ListEffect as they go.
        // What they add waits for the next pass, and the loop doesn't walk over a list that grows.
        auto due = std::exchange(board.Grid.ListEffect, {});
        for (const auto& element : due) Act<Effect>(*element);
    }
}

TEST(Effect, AChainBombHandsItsLastStepsToTheNext) {
    Board board(R"(
        ChainBomb . .
         R G
        ChainBomb . .)");
    board.Hit(0, 0);
    // Drops what the hit has queued, so that the size of 1 below counts only the bomb that the
    // effect itself arms.
    board.Grid.ListEffect.clear();
    Act<ChainBombEffect>(board.At(0, 0));
    EXPECT_TRUE(board.Shows(R"(
        ChainBomb:6 . .
         . G)"));
    EXPECT_THAT(board.Grid.ListEffect, testing::SizeIs(1));
    // R and the first bomb, 20 each. The second bomb is armed but still stands, so it pays
    // nothing.
    EXPECT_EQ(board.Game.Score, 2 * Destroy);
    EXPECT_EQ(BoardFault(), "");
}

// A pot with the number 2 stands two hits without any points, and the third takes it away for 20.
// The big pot fills seven cells, two, three and two, but counts as one pot and pays only once.
TEST(Effect, PotsStandSomeHits) {
    for (auto [text, x, y, hits] : {std::tuple{"Pot:2 R", 0, 0, 2},
                                    {". BigPot:2 BigPot:2 .\n BigPot:2 BigPot:2 BigPot:2\n. BigPot:2 BigPot:2 R", 1, 1, 2}}) {
        Board board(text);
        for (int i = 0; i < hits; ++i) {
            board.Hit(x, y);
            // The effect runs after each hit, so that the next hit meets the pot as a turn would
            // leave it.
            ActAll<KillMeEffect>(board);
            EXPECT_TRUE(board.Grid.ElementAt(x, y)) << text << " after hit " << i;
        }
        EXPECT_EQ(board.Game.Score, 0);
        board.Hit(x, y);
        ActAll<KillMeEffect>(board);
        EXPECT_EQ(board.Grid.GetGoalCount(Game::GamePlayMode::SavePot), 0) << text;
        EXPECT_EQ(board.Game.PotCount, 1) << text;
        EXPECT_EQ(board.Game.Score, Destroy);
        EXPECT_EQ(BoardFault(), "");
    }
}

// A match beside a pot sets it off whatever covers it.
TEST(Effect, APotThatItsCoverHasSavedCanBeHitAgain) {
    Board board("Pot:0+Cover R");
    Act<KillMeEffect>(board.At(0, 0));
    EXPECT_TRUE(board.Shows("Pot:0 R"));
    // Act had marked the pot as CanEffect. After losing only its cover it has to be back in a
    // state where a hit sets it off.
    EXPECT_EQ(board.Hit(0, 0), EliminateResult::Effect);
}

TEST(Effect, TwoBlackHolesSwallowTheBulletOnce) {
    Board board("BlackHole BlackHole\nR R R");
    // The middle R plays the bullet. Both black holes touch it, so the second one finds its target
    // already gone and has to cope with that.
    board.Grid.BlackHoleTarget = &board.At(1, 0);
    Act<BlockHoleEffect>(board.At(0, 1));
    Act<BlockHoleEffect>(board.At(1, 1));
    EXPECT_TRUE(board.Shows("BlackHole BlackHole\nR . R"));
    EXPECT_EQ(BoardFault(), "");
    // A swallowed bullet brings neither points nor a combo.
    EXPECT_EQ(board.Game.Score, 0);
    EXPECT_EQ(board.Game.ComboCount, 0);
}

TEST(Effect, SomeElementsLeaveSomethingForLater) {
    Board board("ElfBomb:2 Rabbit R+RandomPaint ScholarSheep Coin:5 Puzzle:Miner Rabbit+Cover");
    Act<ElfBombEffect>(board.At(0, 0));
    Act<RabbitEffect>(board.At(1, 0));
    Act<KillMeEffect>(board.At(2, 0));
    Act<ScholarSheepEffect>(board.At(3, 0));
    Act<CoinEffect>(board.At(4, 0));
    Act<PuzzleEffect>(board.At(5, 0));
    Act<RabbitEffect>(board.At(6, 0));

    std::vector<BuffEffect> buffs;
    // Puts the lists of all elements into one, in the order in which they were left: two elves
    // from ElfBomb:2, then the owl's paint and the sheep.
    for (const auto& [element, list] : board.Play.GetEffectList()) buffs.insert(buffs.end(), list.begin(), list.end());
    using enum BuffEffect;
    EXPECT_THAT(buffs, testing::ElementsAre(Elf, Elf, RandomPaint, ScholarSheep));
    // Two rabbits act but only one bullet is added, since the one under the cover loses just that
    // and stays.
    EXPECT_THAT(board.Game.AddBulletType, testing::SizeIs(1));
    EXPECT_EQ(board.Game.Coins, 5);
    EXPECT_EQ(board.Game.GetPuzzleCount(PuzzleType::Miner), 1);
    EXPECT_TRUE(board.Shows(". . . . . . Rabbit"));
    EXPECT_EQ(board.Hit(6, 0), EliminateResult::Effect);  // its cover only saved it once
}

}  // namespace
}  // namespace Logic::Play::PlayEffect

/*
 * Runs the elimination rules on small boards drawn as text and checks the results they return, the
 * picture that is left and the groups of the grid. A hit takes one layer or the bubble itself,
 * while elements with an effect are first armed and removed by a second, forced call.
 * AfterEliminateElement then deals with the neighbors of what was removed, and ReGroup repairs
 * groups after a change of color.
 */
#include <gmock/gmock.h>

#include "core/config/LevelTables.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/UnlockData.h"
#include "play/model/BoardText.h"
#include "play/model/PlayDataFactory.h"
#include "tests/play/Board.h"
#include "tests/play/Recount.h"

namespace Logic::Play {
namespace {

using namespace Data::Play;
using PlayTest::Board;
using PlayTest::BoardFault;
using enum EliminateResult;
using testing::ElementsAre;

TEST(Elimination, TakesLayerAfterLayer) {
    Board board("R+Cover2 G+Slime B");
    Store::StoreRoot::Inst->Unlock.LaserUnlockState = Data::Unlock::UnlockState::Unlock;
    // Cover2 is worth two hits and reports a different result for each, slime is worth one. After
    // these three hits the bubbles are bare but still in place.
    EXPECT_EQ(board.Hit(0, 0), CoverObstacleType2);
    EXPECT_EQ(board.Hit(0, 0), CoverObstacleType);
    EXPECT_EQ(board.Hit(1, 0), CoverSlime);
    EXPECT_TRUE(board.Shows("R G B"));
    EXPECT_EQ(board.Hit(0, 0), FirstEliminate);
    EXPECT_EQ(board.Hit(1, 0), Eliminate);
    // The second removal belongs to the same combo, and the three layers before did not count, so
    // five hits make a combo of 1.
    EXPECT_EQ(board.Game.ComboCount, 1);
    EXPECT_EQ(board.Game.LaserEnergy, 1);
    EXPECT_EQ(BoardFault(), "");
}

TEST(Elimination, ArmsWhatHasAnEffectAndRemovesItLater) {
    Board board("Boom R Boom Steel");
    ElementData& bomb = board.At(0, 0);
    // The first hit leaves the bomb on the board and puts it in ListEffect. Further plain hits do
    // nothing. The true in the third argument is what really removes it.
    EXPECT_EQ(board.Hit(0, 0), Effect);
    EXPECT_THAT(board.Grid.ListEffect, ElementsAre(&bomb));
    EXPECT_EQ(board.Hit(0, 0), None);
    EXPECT_EQ(board.Rules.EliminateElement(bomb, &bomb, true), FirstEliminate);
    EXPECT_EQ(board.Rules.EliminateElement(bomb, &bomb, true), None);  // dead

    // Forbid takes the effect away: the same kind of bomb now goes at the first hit like a plain
    // bubble, and is not armed.
    board.At(2, 0).Forbid = true;
    EXPECT_EQ(board.Hit(2, 0), Eliminate);
    EXPECT_EQ(board.Hit(3, 0), None);
}

TEST(Elimination, SomeCreaturesMakeCoversUseless) {
    Board board("R+Cover+PufferFish! G+Cover+RandomPaint B+ElfBomb");
    EXPECT_EQ(board.Hit(0, 0), FirstEliminate);
    EXPECT_EQ(board.Hit(1, 0), Eliminate);
    EXPECT_EQ(board.Hit(2, 0), Eliminate);
    std::vector<BuffEffect> effects;
    // The list is kept per element, so it is flattened for the comparison. The puffer fish adds no
    // effect, and the other two follow in the order in which they were hit.
    for (const auto& [element, list] : board.Play.GetEffectList()) effects.insert(effects.end(), list.begin(), list.end());
    EXPECT_THAT(effects, ElementsAre(BuffEffect::RandomPaint, BuffEffect::ElfBomb));
}

TEST(Elimination, AChainTakesTheDirectionOfTheShotElseItsOwn) {
    using Utils::HexDir;
    struct Case {
        const char* chain;
        WaitType killer;
        HexDir dir;
    };
    for (auto [chain, killer, dir] : {
             Case{"DirectChain:Left", WaitType::Use, HexDir::RightUp},
             {"DirectChain:Left", WaitType::None, HexDir::Left},
             {"Octopus", WaitType::None, HexDir::RightUp},
         }) {
        Board board(std::string(". ") + chain + "\nBoom");
        board.At(0, 1).WaitType = killer;
        // The first row of the text is y = 2 and the second y = 1, so the bomb lies to the lower
        // left of the chain and a shot from it travels RightUp. The DirectChain accepts that only
        // from a killer in WaitType::Use and otherwise keeps Left. The Octopus has no direction in
        // its text and ends with RightUp even for None.
        board.Rules.EliminateElement(board.At(1, 2), &board.At(0, 1));
        EXPECT_EQ(dynamic_cast<Element::AimedData&>(board.At(1, 2)).Dir, dir) << chain;
    }
}

TEST(Elimination, StripsTheNeighborsOnceAndCollectsLetters) {
    Board board(R"(
        R+c B G+z
         R+Slime Y+a
        . . .)");
    ::Config::ConfWordInfo word;
    // The word table is static and outlives the test, which is why it is cleared at the end.
    word.Word = "cocoa";
    ::Config::ConfWordInfo::Data.Set(7, word);
    board.Game.WordId = 7;
    board.Game.InitWord(5);

    // The references are taken before the hit, since the cell at (1, 2) is empty afterwards. R+c
    // and Y+a touch both entries, yet each may be stripped just once.
    std::vector<::Pool::Ref<ElementData>> removed{&board.At(1, 2), &board.At(0, 1)};
    ResultMap results;
    board.Hit(1, 2);
    results.Set(removed[0], FirstEliminate);
    board.Rules.AfterEliminateElement(removed, results);
    EXPECT_TRUE(board.Shows(R"(
        R . G
         R Y)"));
    // The blue bubble and its four neighbors. The bubble with the slime is in the removed list
    // too, but has one entry.
    EXPECT_EQ(results.Count(), 5);
    // The c fills places 0 and 2 of "cocoa" and the a fills place 4. No o was hit, and z is not in
    // the word.
    EXPECT_THAT(board.Game.WordList, ElementsAre(true, false, true, false, true));
    ::Config::ConfWordInfo::Data.Clear();
}

TEST(Elimination, RebuildsGroupsAfterAChangeOfColor) {
    Board board(R"(
        R R B R
         RG . .)");
    // Writing Color directly leaves the groups as they were, so they are out of date until
    // ReGroup. The red bubble at (3, 2) is not in the changed list but must end in the joined
    // group: four in the upper row and the two-color one make 5.
    board.At(2, 2).Color = ItemColor::Red;
    std::vector<::Pool::Ref<ElementData>> changed{&board.At(2, 2), &board.At(1, 2)};
    board.Rules.ReGroup(board.Rules.GetCellGroupIds(changed));
    EXPECT_EQ(BoardFault(), "");
    EXPECT_EQ(board.Grid.GetCellGroup(board.At(3, 2).GetEliminateGroupId(ItemColor::Red))->GetCount(), 5);
}

}  // namespace
}  // namespace Logic::Play

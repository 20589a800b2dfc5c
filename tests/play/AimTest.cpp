// The cells that the aim marks are those that the shot empties.
#include <fmt/format.h>
#include <gmock/gmock.h>

#include <algorithm>
#include <map>
#include <set>

#include "core/config/LevelTables.h"
#include "play/model/BoardText.h"
#include "play/shot/AimMarks.h"
#include "tests/play/Board.h"
#include "tests/play/Recount.h"

namespace Logic::Play {
namespace {

using namespace Data::Play;
using PlayTest::Board;
using Utils::Hex;

// Checks the aim against the real shot on the same board. Each test traces the path, asks
// CellsAimedAt which cells the bullet in use would clear, then shoots and compares. The trace has
// to come first, because the shot changes the board that it reads. The first test takes a LookAt
// snapshot on either side of the shot and calls every difference a hit; the second compares the
// number of marks and then the whole board as text.
constexpr Engine::Vec2 Up{0, 1};

// Coal matches nothing and keeps the rest in its place. The shot lands below the special element.
constexpr const char* Surroundings = R"(
    Black Black Black Black Black Black Black Black Black Black Black
     Black Black R Black Black Black Black Steel Y Black
    Black Y Black Black R+Cover Black Black Black Black R Black
     Black Black Black Black Black Black Black Black Ice(R) Black
    Black R Black RY Black {} Black+Cover Steel Black Y Black)";

// What stands where; the special element and what it was shot with don't count.
std::map<std::int64_t, std::string> LookAt(const Board& board, Hex special, Hex landing) {
    // The text holds covers and the like too, so a cell that only loses its cover reads
    // differently later, although its element stays.
    std::map<std::int64_t, std::string> cells;
    for (const auto& [z, row] : board.Grid.GridElems()) {
        for (const auto& [key, element] : row) {
            if (key != special.GetKey() && key != landing.GetKey()) cells[key] = BoardText::WriteElement(*element);
        }
    }
    return cells;
}

// 5 bullets, 18 kinds and 10 dresses make 900 boards, of which 30 are skipped below.
TEST(Aim, MarksWhatTheShotHits) {
    for (const char* bullet : {"R", "Y", "BulletLaserBomb", "BulletBlackHoleBomb", "BulletRainbowBomb"}) {
        for (const char* kind :
             {"Black", "R", "Boom", "HorLine", "Arrow:LeftUp", "Arrow:Right", "HexBomb", "SameBomb", "DirectChain",
              "DirectChain:Left", "Octopus:P", "RainBow:R", "Mirror:R", "Steel", "Pot:0", "Coin", "Ice(Boom)", "Clone"}) {
            for (const char* dress :
                 {"", "+Cover", "+Cover2", "+Smoke", "+Lock", "+Ghost", "+Ghost!", "+Devil", "+PufferFish", "+PufferFish!"}) {
                std::string special = std::string(kind) + dress;
                // A bullet name longer than one letter is one of the three bombs; R and Y have a
                // colour that settles what a SameBomb takes.
                bool isByChance = special.starts_with("SameBomb") && std::string_view(bullet).size() > 1;
                if (isByChance) continue;  // the bullet has no colour, so any may be taken
                SCOPED_TRACE(fmt::format("{} at {}", bullet, special));
                Board board(fmt::format(fmt::runtime(Surroundings), special));
                PlayTest::FillLauncher("GGG");
                // Puts the bullet under test in the slot in use, so that GetUseRarara and the shot
                // get it and not the first G.
                board.Panel.AddRararaData(BoardText::ReadElement(bullet), WaitType::Use);

                ShotPath path;
                ShotTracer::GetTargetCell(Up, {}, path, true, true);
                ASSERT_TRUE(path.Target);
                // The {} is the sixth word of the lowest row, hence column 5 of MinLine.
                Hex own = Hex::VecToHex(5, board.Grid.MinLine);
                auto before = LookAt(board, own, *path.Target);
                std::set<std::int64_t> marked;
                for (Hex cell : CellsAimedAt(path, board.Panel.GetUseRarara())) {
                    const auto* element = board.Grid.ElementAt(cell);
                    // The black-hole bullet also takes neighbours that CanDestroy would rule out,
                    // such as steel.
                    bool isSwallowed = std::string_view(bullet) == "BulletBlackHoleBomb" && path.Target->DistanceTo(cell) == 1;
                    bool canBeHit = element && (element->CanDestroy || isSwallowed);
                    // LookAt left out the special element and the landing cell, so marks there are
                    // dropped too; otherwise the two sets could not be equal.
                    if (canBeHit && before.contains(cell.GetKey())) marked.insert(cell.GetKey());
                }

                ASSERT_TRUE(board.Player.Shoot(Up));
                auto after = LookAt(board, own, *path.Target);
                std::set<std::int64_t> hit;
                for (const auto& [key, text] : before) {
                    auto left = after.find(key);
                    if (left == after.end() || left->second != text) hit.insert(key);
                }
                // An octopus squirts over the whole line, and only bubbles take its colour.
                if (special.starts_with("Octopus")) EXPECT_TRUE(std::ranges::includes(marked, hit));
                else EXPECT_EQ(marked, hit);
                EXPECT_EQ(PlayTest::BoardFault(), "");
            }
        }
    }
}

// The bullet is aimed at column 7 of a single row, between columns 6 and 8. In each case the
// colour taken has to be yellow, and both Ys go, even the one in column 10 that the bullet does
// not touch.
TEST(Aim, ARainbowBulletThatRestsUnderTheCeilingTakesAColorBesideIt) {
    for (auto [before, aside] : {
             std::pair{"R R . . . . . . Y . Y", -0.1f},
             {"R R . . . . Y . . . Y", -0.1f},
             {"R R . . . . R . Y . Y", -0.1f},      // the one that it would touch next
             {"R R . . . . Y . Steel . Y", -0.1f},  // the only one of the two that has a colour
             {"R R . . . . Y . Steel . Y", 0.1f},
         }) {
        SCOPED_TRACE(before);
        Board board(before);
        PlayTest::FillLauncher("GGG");
        board.Panel.AddRararaData(BoardText::ReadElement("BulletRainbowBomb"), WaitType::Use);
        // The direction runs from the launcher to the cell, shifted by 0.1 so that the bullet
        // arrives a little left or right of its middle.
        Engine::Vec2 touch = Hex::GetViewPosByVector2(7, 0) - BoardPlace::Launcher().XY() + Engine::Vec2{aside, 0};
        ShotPath path;
        ShotTracer::GetTargetCell(touch, {}, path, true, true);
        EXPECT_EQ(CellsAimedAt(path, board.Panel.GetUseRarara()).size(), 2u);
        std::string after(before);
        // Works on single characters, as no other word in these rows has a capital Y.
        std::ranges::replace(after, 'Y', '.');
        ASSERT_TRUE(board.Player.Shoot(touch));
        EXPECT_TRUE(board.Shows(after));
    }
}

}  // namespace
}  // namespace Logic::Play

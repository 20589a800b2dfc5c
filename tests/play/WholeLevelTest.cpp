/*
 * Plays the shipped levels without a screen and checks them against the configuration tables: that
 * they can be won, that new elements are introduced properly, and that tutorials and sign-in
 * rewards match their boards. The tables are loaded once for the suite, and each test then starts
 * levels on its own HeadlessGame. Helpers such as BoardFault, HintsFor and ShotTracer are not
 * handed that game, so a level has to be started before they are asked. Seeds are counted from 1,
 * which gives each run the same series of games.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <functional>
#include <map>
#include <set>

#include "autoplay/BoardFaults.h"
#include "autoplay/SimulatedPlayer.h"
#include "core/config/DailyTables.h"
#include "core/config/LevelTables.h"
#include "engine/app/Application.h"
#include "play/shot/ShotTracer.h"
#include "tests/play/Board.h"
#include "tests/play/Recount.h"

namespace {

using Logic::AllRows;
using Logic::HeadlessGame;
using Logic::HintsFor;
using Logic::Play::ShotTracer;

// Table loading is shared by the whole suite, so no test may change a row: the next one would see
// it.
class WholeLevel : public testing::Test {
protected:
    static void SetUpTestSuite() { HeadlessGame::LoadTables(); }
    static void TearDownTestSuite() { Engine::Application::Close(); }
};

using Start = std::function<bool(HeadlessGame& game, int seed)>;

// A level that a beginner cannot win in some games is not worth shipping.
void ExpectToBeWon(const std::string& name, const Start& start) {
    // The number of tries before a level counts as unwinnable. The first win ends the search, so
    // only a hard level costs all 40 games.
    constexpr int Games = 40;
    HeadlessGame game;
    for (int seed = 1; seed <= Games; ++seed) {
        // A failed ASSERT leaves only this function. The caller's loop goes on, so one run can
        // name several bad levels.
        ASSERT_TRUE(start(game, seed)) << name;
        ASSERT_EQ(PlayTest::BoardFault(), "") << name;
        // The same seed picks the game and drives the player, so a failure can be replayed from
        // the level's name and the seed.
        Logic::SimulatedPlayer(game, Logic::SimulatedPlayer::Beginner, seed).Play();
        game.DeclineMoves();
        if (game.IsWon()) return;
    }
    ADD_FAILURE() << name << " was never won";
}

TEST_F(WholeLevel, EveryMainLevelCanBeWon) {
    // An empty or cut table would let the loop below pass with little or nothing tested.
    EXPECT_GE(Config::ConfStage::Data.Count(), 100);
    for (const auto& [id, stage] : Config::ConfStage::Data) {
        // The id is copied into the lambda under its own name, since a structured binding cannot
        // be captured directly before C++20.
        ExpectToBeWon("level " + std::to_string(id), [id = id](HeadlessGame& game, int seed) { return game.Start(id, seed); });
    }
}

TEST_F(WholeLevel, EverySpecialLevelAndRunCanBeWon) {
    for (const auto& [id, stage] : Config::ConfSpecialStage::Data) {
        ExpectToBeWon("special level " + std::to_string(id),
                      [id = id](HeadlessGame& game, int seed) { return game.StartSpecial(id, seed); });
    }
    for (const auto& [id, stages] : Config::ConfDcStage::Data) {
        ExpectToBeWon("run " + std::to_string(id), [id = id](HeadlessGame& game, int seed) {
            // The same id stands at each of the four places, so a win means winning with that
            // entry throughout the run.
            return game.StartDaily({id, id, id, id}, seed);
        });
    }
}

TEST_F(WholeLevel, ANewThingComesAloneWithItsHintAndAgainLater) {
    HeadlessGame game;
    // Icon to the levels that show it. Levels are visited in ascending order, so front() is the
    // first appearance and back() the last.
    std::map<std::string, std::vector<int>> levelsWith;
    // Counts from 1 to the size of the table, which needs level ids without gaps; a gap makes
    // Start fail.
    for (int level = 1; level <= Config::ConfStage::Data.Count(); ++level) {
        ASSERT_TRUE(game.Start(level, 1));
        for (const std::string& icon : HintsFor(AllRows)) levelsWith[icon].push_back(level);
    }
    for (const auto& [id, hint] : Config::ConfElementHint::Data) {
        // Such a row introduces nothing. Its icon stays in the map, so it is reported at the end
        // if a level shows it.
        if (hint.ElementLevel < 0) continue;
        SCOPED_TRACE(hint.Icon);
        std::vector<int> levels = levelsWith[hint.Icon];
        // Taken out once it is matched, so that what remains after the loop are icons without an
        // introduction. Two rows with the same icon would fail too: the second finds an empty
        // list.
        levelsWith.erase(hint.Icon);
        ASSERT_FALSE(levels.empty());
        EXPECT_EQ(levels.front(), hint.ElementLevel);
        // Strictly later: an element introduced on level 12 and seen on 12 alone fails, one seen
        // on 12 and 15 passes.
        EXPECT_GT(levels.back(), hint.ElementLevel);

        // The first loop left the game on the last level, so the level with the introduction must
        // be started again before its hints are read.
        ASSERT_TRUE(game.Start(hint.ElementLevel, 1));
        std::set<std::string> alone = {hint.Icon};
        if (hint.Icon == "HintBlack") alone.insert("HintBoom");  // coal is there to be blown up
        EXPECT_EQ(HintsFor(AllRows), alone);
    }
    for (const auto& [icon, levels] : levelsWith)
        ADD_FAILURE() << icon << " of level " << levels.front() << " is never introduced";
}

TEST_F(WholeLevel, NothingIsWrongWithABoardBeforeTheFirstShot) {
    HeadlessGame game;
    for (const auto& [level, stage] : Config::ConfStage::Data) {
        ASSERT_TRUE(game.Start(level, 1));
        EXPECT_THAT(Logic::BoardFaults(level), testing::IsEmpty()) << "level " << level;
    }
}

// The finger of these tutorials makes a fixed move, and a ring marks a fixed cell.
TEST_F(WholeLevel, TheShotsThatTutorialsShowLandInTheRing) {
    struct Shown {
        int level;
        Engine::Vec2 touch;  // from the launcher, when the ring appears
        int column, row, bounces;
    };
    constexpr Shown Shots[] = {
        {3, {-3, 3.4f}, 4, 6, 1},
        {4, {2.4f, 4.7f}, 5, 5, 2},
        {5, {-3.2462502f, 1.1790626f}, 4, 2, 2},
        {7, {2.4f, 4.7f}, 7, 8, 2},
    };
    HeadlessGame game;
    Logic::Play::ShotPath path;
    for (const Shown& shot : Shots) {
        ASSERT_TRUE(game.Start(shot.level, 1));
        // The touch is an offset from the launcher. The call fills path, which is reused from shot
        // to shot, so the checks must follow it directly.
        ShotTracer::GetTargetCell(shot.touch, {}, path, true, true);
        EXPECT_EQ(path.Target, Utils::Hex::VecToHex(shot.column, shot.row)) << "level " << shot.level;
        // BallPoints holds the start and the end besides the bounces: three points are one bounce.
        // The cast comes before the subtraction, so an empty path gives -2 and not a huge unsigned
        // number.
        EXPECT_EQ(static_cast<int>(path.BallPoints.size()) - 2, shot.bounces) << "level " << shot.level;
    }

    // The very first one points at the cell itself.
    ASSERT_TRUE(game.Start(1, 1));
    Engine::Vec3 launcher = Logic::Play::BoardPlace::Launcher();
    // Aimed straight at the place where the cell is drawn, so the ball must stop in that very cell
    // and not at something in between.
    ShotTracer::Trace(launcher, Utils::Hex::GetViewPosByVector2(9, 2), path, true, true);
    EXPECT_EQ(path.Target, Utils::Hex::VecToHex(9, 2));
}

// They are taught when they are full, on this level alone.
TEST_F(WholeLevel, BeginnersFillBombAndWandWhereTheyAreTaught) {
    using Data::Play::Game::GameDataManager;
    constexpr int BombLesson = 3, WandLesson = 4, Games = 30;
    // Lesson ids paired with the question whether their energy is full, kept as member pointers so
    // one loop serves both.
    constexpr std::pair<int, bool (GameDataManager::*)() const> Lessons[] = {{BombLesson, &GameDataManager::IsBombEnergyMax},
                                                                             {WandLesson, &GameDataManager::IsLaserEnergyMax}};
    HeadlessGame game;
    for (auto [lesson, isFull] : Lessons) {
        int level = Config::ConfGuide::Get(lesson)->Level.front(), filled = 0;
        for (int seed = 1; seed <= Games; ++seed) {
            ASSERT_TRUE(game.Start(level, seed));
            Logic::SimulatedPlayer player(game, Logic::SimulatedPlayer::Beginner, seed);
            // Fetches the manager on each call, so it asks about the game that is running at that
            // moment.
            auto hasFilled = [&] { return (GameDataManager::Instance()->*isFull)(); };
            while (game.IsWaiting() && !hasFilled()) player.TakeTurn();
            // A game that ended on the very turn that filled the energy does not count, as the
            // player could no longer use it.
            filled += game.IsWaiting() && hasFilled();
        }
        // A third of the games is enough: 10 of 30.
        EXPECT_GE(filled, Games / 3) << "level " << level;
    }
}

TEST_F(WholeLevel, TheCoinsOfASignInLevelAreWorthItsReward) {
    HeadlessGame game;
    for (const auto& [day, sign] : Config::ConfSign::Data) {
        ASSERT_TRUE(game.StartStage(sign.Level, Data::Play::Game::GameType::Sign, 1)) << day;
        EXPECT_EQ(Data::Play::Game::GameDataManager::Instance()->CoinMax, sign.RewardNum) << day;
    }
}

}  // namespace

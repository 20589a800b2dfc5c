#include <gtest/gtest.h>

#include <functional>
#include <random>

#include "core/config/DailyTables.h"
#include "core/config/LevelTables.h"
#include "core/store/StoreRoot.h"
#include "engine/app/Application.h"
#include "play/flow/AimRange.h"
#include "play/model/BoardText.h"
#include "play/shot/ShotTracer.h"
#include "tests/play/Board.h"
#include "tests/play/Recount.h"
#include "tools/SimulatedPlayer.h"

namespace {

using Data::Play::BoardText;
using Data::Play::BulletRararaType;
using Data::Play::Panel::PanelDataType;
using Logic::HeadlessGame;
using Logic::Play::AimRange;
using Logic::Play::ShotTracer;

class Dice {
public:
    explicit Dice(int seed) : random_(seed) {}
    int Draw(int count) { return static_cast<int>(random_() % count); }
    template <class T, std::size_t Count>
    T Pick(const T (&list)[Count]) {
        return list[Draw(Count)];
    }

private:
    std::minstd_rand random_;
};

// Plays as long as it is asked to, touches everything and shoots in all directions.
void PlayLikeAChild(HeadlessGame& game, Dice& dice) {
    Store::StoreRoot::Inst->Currency.CoinNum = 1000;
    auto& bullets = Store::StoreRoot::Inst->Bullet;
    bullets.LaserBombCount = bullets.ElfBombCount = bullets.SmallBombCount = bullets.ChainBombCount = 2;
    while (game.IsWaiting()) {
        switch (dice.Draw(10)) {
            case 0: game.Switch(); break;
            case 1: game.ChargeItem(dice.Draw(2) ? PanelDataType::Bomb : PanelDataType::Laser); break;
            case 2: game.ChooseItem(PanelDataType::Rarara); break;
            case 3: game.AddBullet(static_cast<BulletRararaType>(1 + dice.Draw(4))); break;
            default: break;
        }
        float side = AimRange::HalfWidth * (dice.Draw(201) - 100) / 100;
        ASSERT_TRUE(game.Shoot({side, AimRange::Lowest + dice.Draw(100) / 10.0f}));
        ASSERT_EQ(PlayTest::BoardFault() + PlayTest::TurnFault(), "");
    }
}

// How a level went, as far as the player could see.
struct Played {
    bool isWon = false;
    int rounds = 0, score = 0;
    std::string board;
    friend bool operator==(const Played&, const Played&) = default;
};

Played Play(int level, int seed) {
    SCOPED_TRACE("level " + std::to_string(level) + ", seed " + std::to_string(seed));
    HeadlessGame game;
    Dice dice(seed);
    EXPECT_TRUE(game.Start(level, seed));
    PlayLikeAChild(game, dice);
    game.DeclineMoves();
    const auto& counters = *Data::Play::Game::GameDataManager::Instance();
    return {game.IsWon(), counters.Round, counters.Score, BoardText::Write()};
}

class WholeLevel : public testing::Test {
protected:
    static void SetUpTestSuite() {
        HeadlessGame::LoadTables();
    }
    static void TearDownTestSuite() { Engine::Application::Close(); }
};

TEST_F(WholeLevel, IsWonOrLostAfterAnyShots) {
    int won = 0, lost = 0;
    for (const auto& [level, stage] : Config::ConfStage::Data) {
        for (int seed = 1; seed <= 3; ++seed) ++(Play(level, seed).isWon ? won : lost);
    }
    EXPECT_GT(won, 0);
    EXPECT_GT(lost, 0);
}

TEST_F(WholeLevel, TheSameSeedAndShotsGiveTheSameGame) {
    EXPECT_EQ(Play(1, 7), Play(1, 7));
    EXPECT_NE(Play(1, 7), Play(1, 8));
}

// --- what ships

using Start = std::function<bool(HeadlessGame& game, int seed)>;

// A level that a good player cannot win in some games is not worth shipping.
void ExpectToBeWon(const std::string& name, const Start& start) {
    constexpr int Games = 20;
    HeadlessGame game;
    for (int seed = 1; seed <= Games; ++seed) {
        ASSERT_TRUE(start(game, seed)) << name;
        ASSERT_EQ(PlayTest::BoardFault(), "") << name;
        Logic::SimulatedPlayer(game, Logic::SimulatedPlayer::Expert, seed).Play();
        game.DeclineMoves();
        if (game.IsWon()) return;
    }
    ADD_FAILURE() << name << " was never won";
}

TEST_F(WholeLevel, EveryMainLevelCanBeWon) {
    EXPECT_GE(Config::ConfStage::Data.Count(), 100);
    for (const auto& [id, stage] : Config::ConfStage::Data) {
        ExpectToBeWon("level " + std::to_string(id), [id = id](HeadlessGame& game, int seed) { return game.Start(id, seed); });
    }
}

TEST_F(WholeLevel, EverySpecialLevelAndRunCanBeWon) {
    for (const auto& [id, stage] : Config::ConfSpecialStage::Data) {
        ExpectToBeWon("special level " + std::to_string(id), [id = id](HeadlessGame& game, int seed) { return game.StartSpecial(id, seed); });
    }
    for (const auto& [id, stages] : Config::ConfDcStage::Data) {
        ExpectToBeWon("run " + std::to_string(id), [id = id](HeadlessGame& game, int seed) { return game.StartDaily({id, id, id, id}, seed); });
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
        {5, {-3.2462502f, 1.1790626f}, 4, 2, 2},
        {7, {2.4f, 4.7f}, 7, 8, 2},
    };
    HeadlessGame game;
    Logic::Play::ShotPath path;
    for (const Shown& shot : Shots) {
        ASSERT_TRUE(game.Start(shot.level, 1));
        ShotTracer::GetTargetCell(shot.touch, {}, path, true, true);
        EXPECT_EQ(path.Target, Utils::Hex::VecToHex(shot.column, shot.row)) << "level " << shot.level;
        EXPECT_EQ(static_cast<int>(path.BallPoints.size()) - 2, shot.bounces) << "level " << shot.level;
    }

    // The very first one points at the cell itself.
    ASSERT_TRUE(game.Start(1, 1));
    Engine::Vec3 launcher = Logic::Play::BoardPlace::Launcher();
    ShotTracer::Trace(launcher, Utils::Hex::GetViewPosByVector2(9, 2), path, true, true);
    EXPECT_EQ(path.Target, Utils::Hex::VecToHex(9, 2));
}

TEST_F(WholeLevel, TheCoinsOfASignInLevelAreWorthItsReward) {
    HeadlessGame game;
    for (const auto& [day, sign] : Config::ConfSign::Data) {
        ASSERT_TRUE(game.StartStage(sign.Level, Data::Play::Game::GameType::Sign, 1)) << day;
        EXPECT_EQ(Data::Play::Game::GameDataManager::Instance()->CoinMax, sign.RewardNum) << day;
    }
}

// Mostly bubbles, and among them anything with anything on it.
std::string MixedBoard(Dice& dice) {
    constexpr const char* Bubbles[] = {"R", "Y", "B", "G", ".", "RG"};
    constexpr const char* Others[] = {
        "Boom", "Black", "Clone", "Steel", "RainBow", "Cloud", "BlackHole", "HorLine", "Arrow:Left", "Arrow:RightUp",
        "Gear:yes", "Gear:no", "ChainBomb", "ElfBomb", "Coin:1", "Painter:R", "Mirror", "Pot:3", "SameBomb", "HexBomb",
        "SmokeBar", "DirectChain", "DirectChain:LeftUp", "PacMan:Left", "PacMan:RightUp", "Frog", "Octopus:R",
        "ScholarSheep", "Puzzle", "Rabbit", "Peacock", "Ice(Y)", "Ice(Boom)"};
    constexpr const char* Carried[] = {
        "+Elf", "+ElfBomb", "+LeftRotate", "+RightRotate", "+Random", "+Cover", "+Cover2", "+Smoke", "+Lock", "+Ghost",
        "+Ghost!", "+Devil", "+RandomPaint", "+Slime", "+Spider", "+PufferFish", "+PufferFish!"};
    std::string text;
    int others = dice.Draw(60);  // in a hundred
    int rows = 5 + dice.Draw(20);
    for (int row = 0; row < rows; ++row) {
        for (int column = row % 2; column < 11; ++column) {
            std::string word = dice.Draw(100) < others ? dice.Pick(Others) : dice.Pick(Bubbles);
            if (word != "." && dice.Draw(400) < others) word += dice.Pick(Carried);
            text += word + ' ';
        }
        text += '\n';
    }
    return text;
}

TEST(MixedBoard, ComesToRestAfterEveryShot) {
    for (int seed = 1; seed <= 100; ++seed) {
        SCOPED_TRACE(seed);
        Dice dice(seed);
        PlayTest::Board board(MixedBoard(dice));
        PlayTest::FillLauncher("RY");
        board.Game.BoardIdentifyRate = 100;
        PlayLikeAChild(board.Player, dice);
    }
}

}  // namespace

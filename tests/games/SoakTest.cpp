#include <fmt/format.h>

#include "autoplay/HeadlessGame.h"
#include "engine/base/Enum.h"
#include "tests/games/Games.h"

// Many games without a window. Each must end, log no error, and leave a board that agrees with
// a slow recount after every turn. tests/soak plays far more of them.
namespace GamesTest {
namespace {

constexpr int Shares = 3;  // that may be played side by side

// Every other round over the levels is a child's.
Player PlayerOf(int round) {
    constexpr Player Turns[] = {Player::Child, Player::Average, Player::Child, Player::Beginner, Player::Child, Player::Expert};
    return Turns[round % std::size(Turns)];
}

class Soak : public Fixture, public testing::WithParamInterface<int> {
protected:
    void PlayOne(const Level& level, Player player, int seed) {
        SCOPED_TRACE(fmt::format("{}, {}, seed {}", level.Name, Engine::EnumName(player), seed));
        try {
            turns_ += static_cast<int>(Play(game_, level, player, seed).size()) - 1;
            ++(game_.IsWon() ? won_ : lost_);
        } catch (const std::exception& error) {
            ADD_FAILURE() << error.what();
        }
        EXPECT_EQ(TakeErrors(), std::vector<std::string>{});
    }
    void Report(std::string_view levels) const {
        fmt::print("{}: {} games won, {} lost, {} turns\n", levels, won_, lost_, turns_);
        EXPECT_TRUE(won_ > 0 && lost_ > 0);
    }

private:
    Logic::HeadlessGame game_;
    int won_ = 0, lost_ = 0, turns_ = 0;
};

TEST_P(Soak, ShippedLevels) {
    std::vector<Level> levels = ShippedLevels();
    int count = static_cast<int>(levels.size());
    for (int game = GetParam(); game < GameCount(2 * count); game += Shares) {
        PlayOne(levels[game % count], PlayerOf(game / count), game + 1);
    }
    Report(fmt::format("{} shipped levels", count));
}

TEST_P(Soak, WildLevels) {
    for (int game = GetParam(); game < GameCount(150); game += Shares)
        PlayOne(WildLevel(game), PlayerOf(game / Shares), game + 1);
    Report("wild levels");
}

INSTANTIATE_TEST_SUITE_P(Share, Soak, testing::Range(0, Shares));

}  // namespace
}  // namespace GamesTest

#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <random>
#include <string>
#include <vector>

#include "autoplay/DirectHands.h"

// Whole games, from the start of a level to its win or failure, for the tests of this folder.
namespace GamesTest {

class Dice {
public:
    explicit Dice(int seed) : random_(seed) {}
    int Draw(int count) { return static_cast<int>(random_() % count); }
    template <class T, std::size_t Count>
    T Pick(const T (&list)[Count]) {
        return list[Draw(Count)];
    }

private:
    std::mt19937 random_;
};

struct Level {
    std::string Name;
    std::function<bool(Logic::DirectHands& hands, int seed)> Start;
};

std::vector<Level> ShippedLevels();  // main, bonus, word and sign-in levels, and the daily runs
Level WildLevel(int number);         // see WildLevels.h; it takes the place of the level file

// A child shoots in all directions, touches everything and buys what it is offered. The others
// are those of SimulatedPlayer.
enum class Player { Child, Beginner, Average, Expert };

// All that the rules know, the place in the play stream included: at the start and after each turn.
using Course = std::vector<std::string>;

// Throws when the game hangs or does not end, or when a slow recount disagrees with the board.
Course Play(Logic::DirectHands& hands, const Level& level, Player player, int seed);

int GameCount(int usual);  // unless tests/soak asks for more

// Errors of the game are written to the log, and a test that does not take them expects none.
class Fixture : public testing::Test {
protected:
    Fixture();
    ~Fixture() override;
    std::vector<std::string> TakeErrors() { return std::exchange(errors_, {}); }

private:
    std::vector<std::string> errors_;
    int listener_;
};

}  // namespace GamesTest

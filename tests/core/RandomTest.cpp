/*
 * Checks the game's own number generator: known draws from a new one, a state that can be kept and
 * set again, ranges with nothing to draw, extreme seeds, and the seeding from the clock.
 */
#include <gmock/gmock.h>

#include <climits>

#include "core/random/RandomDefine.h"
#include "engine/time/Clock.h"
#include "tools/GameRecord.h"

namespace NewRandom {
namespace {

TEST(Random, DrawsAKnownSequenceThatCanBeContinued) {
    RandomSystem random;
    std::vector<int> draws;
    for (int i = 0; i < 4; ++i) draws.push_back(random.GetRandom(0, 100));
    EXPECT_THAT(draws, testing::ElementsAre(7, 70, 37, 40));

    // Besides the range, a draw depends on this state alone, so setting it back repeats the draw.
    int state = random.OldValue();
    int next = random.GetRandom(-50, 50);
    random.SetSeed(state);
    EXPECT_EQ(random.GetRandom(-50, 50), next);
}

TEST(Random, AnswersTheMinimumToABadRangeAndDrawsNothing) {
    RandomSystem random;
    random.SetSeed(70);
    EXPECT_EQ(random.GetRandom(5, 5), 5);
    EXPECT_EQ(random.GetRandom(10, 3), 10);
    // An empty or reversed range leaves the state alone, so the sequence does not shift.
    EXPECT_EQ(random.OldValue(), 70);
    random.SetSeed(-1);
    EXPECT_EQ(random.GetRandom(0, 10), 0);
}

TEST(Random, StaysInItsRangeFromAnySeed) {
    for (int seed : {INT_MAX, INT_MIN, -2, 238609293, 715827882}) {
        RandomSystem random;
        random.SetSeed(seed);
        random.GetRandom(INT_MIN, INT_MAX);
        EXPECT_GE(random.OldValue(), 0) << seed;
        // The state stays within 20 bits, 0 to 1048575, even when the seed is an end of int.
        EXPECT_LT(random.OldValue(), 1 << 20) << seed;
    }
}

TEST(Random, TheClockSeedsTheGameAndARecordedOneKeepsItsSeed) {
    Engine::Clock::SetNow(Engine::DateTime::FromUnixSeconds(1'800'000'000));
    EXPECT_EQ(Data::Random::RandomDefine::ReSetPlayRandom(), 1'800'000'000);
    Logic::GameRecord::Create();
    Data::Random::RandomDefine::SetPlayRandomSeed(0);
    // With two choices, 7 falls in the lower half of 100 and 70 in the upper.
    EXPECT_EQ(Data::Random::RandomDefine::GetPlayIndex("any", 2), 0);    // 7 of 100
    EXPECT_EQ(Data::Random::RandomDefine::GetPlayIndex("other", 2), 1);  // 70
    Logic::GameRecord::Destroy();
}

}  // namespace
}  // namespace NewRandom

#pragma once

#include <string_view>

#include "core/random/RandomSystem.h"
#include "core/utils/Singleton.h"

namespace Data::Random {

// The play stream: every random choice that the rules of a level make is drawn
// from this one generator. It is seeded once per game, so the same seed and the
// same shots give the same game. Looks never draw from it.
class RandomDefine {
public:
    static inline NewRandom::RandomSystem PlayRandom;

    static int ReSetPlayRandom();             // from the clock; returns the seed
    static void SetPlayRandomSeed(int seed);  // to repeat a recorded game
    // The reason is for the reader; all reasons draw from the same sequence.
    static int GetPlayRandom([[maybe_unused]] std::string_view reason, int min, int max) {
        return PlayRandom.GetRandom(min, max);
    }
    // The common way to pick one of count entries.
    static int GetPlayIndex(std::string_view reason, int count) { return GetPlayRandom(reason, 0, count * 50) / 50; }
};

class RandomDataManager : public Utils::Singleton<RandomDataManager> {};

}  // namespace Data::Random

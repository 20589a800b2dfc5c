#pragma once

#include "engine/time/DateTime.h"

namespace NewRandom {

// A small generator whose whole state is one number: keep OldValue, set it as the
// seed later, and the same sequence goes on. Each user owns one.
class RandomSystem {
public:
    int OldValue() const { return state_; }
    void SetSeed(int seed) { state_ = seed; }
    int ResetSeed();                  // from the clock; returns the seed
    int GetRandom(int min, int max);  // max is not drawn

    static int ConvertDateTimeInt(Engine::DateTime localTime);  // Unix time

private:
    int state_ = 0;
};

}  // namespace NewRandom

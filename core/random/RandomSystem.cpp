/*
 * Draws numbers by multiplying, adding and cutting the one state number, which ResetSeed takes
 * from the clock.
 */
#include "core/random/RandomSystem.h"

#include <climits>
#include <cstdint>

#include "core/log/Log.h"
#include "engine/time/Clock.h"

namespace NewRandom {

namespace {
constexpr int Modulus = 1 << 20;
constexpr unsigned Multiplier = 9;
constexpr unsigned Increment = 7;
constexpr int NoSeed = -1;
}  // namespace

int RandomSystem::ConvertDateTimeInt(Engine::DateTime localTime) { return static_cast<int>(localTime.UnixSeconds()); }

int RandomSystem::ResetSeed() {
    state_ = ConvertDateTimeInt(Engine::Clock::Now());
    return state_;
}

int RandomSystem::GetRandom(int min, int max) {
    if (max < min) {
        Log::D::Error("随机数输入错误，max{0},min{1},min必须小于max", max, min);
        return min;
    }
    if (state_ == NoSeed) {
        Log::D::Error("随机数输入错误，没设定随机数种子");
        return min;
    }
    if (max == min) return min;
    int next = static_cast<int>(static_cast<unsigned>(state_) * Multiplier + Increment);
    // Unsigned arithmetic may wrap, and INT_MIN has no positive counterpart. The state ends up
    // from 0 to 1048575, so it never becomes NoSeed. From state 1 it becomes 16, and a draw from 0
    // to 10 gives 6.
    state_ = next == INT_MIN ? 0 : (next < 0 ? -next : next) % Modulus;
    return static_cast<int>(min + state_ % (static_cast<std::int64_t>(max) - min));
}

}  // namespace NewRandom

#pragma once

#include <algorithm>

namespace Sound {

// Sixteen steps of a major scale around the sound as recorded, which is Level5.
enum class PitchLevel {
    // clang-format off
    Level1, Level2, Level3, Level4, Level5, Level6, Level7, Level8, Level9, Level10, Level11, Level12, Level13, Level14,
    Level15, Level16, Count,
    // clang-format on
};

constexpr float PitchLevels[] = {0.667f, 0.749f, 0.84f,  0.943f, 1,      1.122f, 1.259f, 1.335f,
                                 1.498f, 1.682f, 1.888f, 2,      2.244f, 2.519f, 2.669f, 2.996f};

// A step beyond either end is the last one.
constexpr float RateOf(PitchLevel level) { return PitchLevels[std::clamp(static_cast<int>(level), 0, 15)]; }

}  // namespace Sound

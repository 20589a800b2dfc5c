#pragma once

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/Math.h"

// Where a touch may aim, from the launcher: so far to either side, and no lower
// than this.
namespace Logic::Play {

struct AimRange {
    static constexpr float HalfWidth = 5.1f;
    static constexpr float Lowest = 1.07f;

    // Where a touch at this angle lies, in degrees from the right.
    static Engine::Vec3 TouchAt(float angle) {
        if (angle == 90) return {0, HalfWidth};  // no side to meet
        float fromSide = (angle < 90 ? angle : 180 - angle) * std::numbers::pi_v<float> / 180;
        return {angle < 90 ? HalfWidth : -HalfWidth, std::max(HalfWidth * std::tan(fromSide), Lowest)};
    }
};

}  // namespace Logic::Play

/*
 * Moves a value towards a target like a damped spring, one step per call. The caller keeps
 * velocity between calls.
 */
#include "engine/base/Smooth.h"

#include <algorithm>

namespace Engine {

float SmoothDamp(float current, float target, float& velocity, float smoothTime, float seconds) {
    const float omega = 2 / std::max(0.0001f, smoothTime);
    const float x = omega * seconds;
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    const float distance = current - target;
    const float pull = (velocity + omega * distance) * seconds;
    velocity = (velocity - omega * pull) * decay;
    const float result = target + (distance + pull) * decay;
    // Once the step reaches or passes the target, it stops there with no velocity left to swing
    // back.
    if ((target - current > 0) != (result > target)) return result;
    velocity = 0;
    return target;
}

}  // namespace Engine

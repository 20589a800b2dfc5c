#pragma once

namespace Engine {

// One step of a value that swings to its target without passing it: a spring
// with just enough damping. `smoothTime` is about how long it takes; the velocity
// is kept by the caller.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float seconds);

}  // namespace Engine

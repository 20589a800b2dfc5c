/*
 * Holds the timings of a press and a scale that is wider and flatter.
 */
#pragma once

#include "engine/base/Math.h"

namespace UI::Extension {

constexpr float PressTime = 0.1f, ReleaseTime = 0.07f;  // seconds

constexpr Engine::Vec3 Pressed(Engine::Vec3 scale) { return {scale.x * 1.05f, scale.y * 0.9f, scale.z}; }

}  // namespace UI::Extension

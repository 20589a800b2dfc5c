#pragma once

#include "engine/base/Math.h"

// One firework and one ribbon of the celebration after a won level.
namespace View::Play {

struct FireworkConfig {
    Engine::Vec3 Pos;
    float Delay = 0;  // seconds
    float Scale = 0;
    Engine::Color Color{0, 0, 0, 0};
};

struct RibbonConfig {
    Engine::Vec3 Pos;
    float Delay = 0;
    bool IsLeft = false;
    Engine::Vec3 Rotate;  // degrees
};

}  // namespace View::Play

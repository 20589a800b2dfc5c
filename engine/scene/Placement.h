#pragma once

#include "engine/base/Math.h"

namespace Engine {

// Where a node stands in the world, all parents counted in: what a step along
// its own x and y axis becomes, where its origin lies, and how deep. Depth is
// summed in double precision: steps of 0.00002 count beside parents at 50.
struct Placement {
    Vec2 xAxis{1, 0};
    Vec2 yAxis{0, 1};
    Vec2 origin;
    double depth = 0;

    constexpr Vec2 Apply(Vec2 p) const { return origin + xAxis * p.x + yAxis * p.y; }
    friend constexpr bool operator==(const Placement&, const Placement&) = default;
};

}  // namespace Engine

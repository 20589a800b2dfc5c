#pragma once

#include "engine/base/Math.h"

namespace Engine {

// What a list does beside being dragged. The event system tells the nearest one at or
// above the graphic that a finger presses, or over which the wheel turns.
struct ScrollHandler {
    // In units a second: it looks almost at rest, and a tap is meant for what it hits.
    static constexpr float SlowEnoughToHit = 300;

    // A finger has come down: the list stands still. True if it was in motion; the press was meant for it alone.
    virtual bool OnCatch() = 0;
    virtual void OnWheel(Vec2 pulled) = 0;  // units of its own, as if by a finger; it takes the part along its axis
};

}  // namespace Engine

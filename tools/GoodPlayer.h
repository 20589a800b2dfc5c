#pragma once

#include "engine/base/Math.h"

namespace Logic {

// What a good player would do next: the shot that clears most, or else one that lies
// beside its own colour. For levels that are played by the machine.
struct GoodPlayer {
    bool Switches = false;  // with the other bubble, once they have changed places
    Engine::Vec2 Touch;     // from the launcher

    static GoodPlayer Choose();
};

}  // namespace Logic

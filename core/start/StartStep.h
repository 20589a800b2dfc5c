#pragma once

#include <span>

#include "engine/scene/Node.h"

namespace Logic {

// One line of a start-up list: a call, a routine that takes its time, or first the one
// and then the other. The list is the contract: each step may use what those before
// it have made.
struct StartStep {
    void (*run)(Engine::Node& node) = nullptr;  // services that live on a scene object go there
    Engine::Routine (*wait)() = nullptr;
    const char* report = nullptr;  // tells analytics under this name how long the player has waited by now
};

// One step a frame. An error that leaves a step ends the start.
Engine::Routine RunSteps(Engine::Component& owner, std::span<const StartStep> steps);

}  // namespace Logic

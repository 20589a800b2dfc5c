#pragma once

#include <span>
#include <string>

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

// Runs a start. Without it there is nothing to play: when it fails, the application quits.
Engine::Routine StartOrQuit(Engine::Component& owner, Engine::Routine start);
const std::string& WhyStartFailed();  // empty: it did not

}  // namespace Logic

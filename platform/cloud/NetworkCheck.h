#pragma once

#include <functional>

#include "engine/scene/Component.h"

namespace UI::CloudStore {

// What a button does that needs the network. It looks first whether the way out really works, which may
// take a moment, and tells the player when it doesn't. Taps meanwhile count for nothing.
class NetworkCheck {
public:
    void Run(Engine::Component& page, std::function<void()> action);
    void Reset();  // one that still runs is forgotten

private:
    bool isRunning_ = false;
    int run_ = 0;
};

}  // namespace UI::CloudStore

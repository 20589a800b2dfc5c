#pragma once

#include "core/utils/Singleton.h"
#include "engine/scene/Routine.h"

namespace Platform::AdTracker {

// Whether ads may follow the player from game to game. This phone never asks: they always may.
class AdTrackerMgr : public Utils::Singleton<AdTrackerMgr> {
public:
    void SendStateEventBeforeShow() {}
    Engine::Routine TryShowAttGuide() { co_await Engine::NextFrame(); }  // would last while the player is asked
};

}  // namespace Platform::AdTracker

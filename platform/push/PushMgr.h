#pragma once

namespace Platform::Push {

// Notifications of the game. None is sent while no client does it.
class PushMgr {
public:
    static void SetPushActive(bool /*active*/) {}
};

}  // namespace Platform::Push

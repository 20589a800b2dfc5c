#pragma once

#include "engine/scene/Routine.h"

namespace Platform::PrivacyPolicy {

// Where the law wants it, the player agrees to the privacy policy before the game goes on.
// Its page is not there yet, so nobody is asked.
class PrivacyPolicyMgr {
public:
    static Engine::Routine CheckCustomPolicy() { co_await Engine::NextFrame(); }  // ends when the check is done
};

}  // namespace Platform::PrivacyPolicy

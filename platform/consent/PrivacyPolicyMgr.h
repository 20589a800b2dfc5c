#pragma once

#include <string>

#include "engine/scene/Routine.h"

namespace Platform::PrivacyPolicy {

// Where the law wants it, the player agrees to the privacy policy before the game goes on.
class PrivacyPolicyMgr {
public:
    static Engine::Routine CheckCustomPolicy();  // ends when the check is done
    static void ShowPrivacyPolicyUI();
    static std::string GetCountry();
    static void QueryGeography();
};

}  // namespace Platform::PrivacyPolicy

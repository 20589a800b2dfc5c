#pragma once

#include <string>
#include <string_view>

namespace Platform::AbTest {

// Which variant of the game this player gets.
class AbTestMgr {
public:
    static const std::string& GetGroupId();  // known from the first moment on
    // Notes that the player has met the experiment. No experiment of today wants to know.
    static void StainDefaultExperimentByKey(std::string_view /*key*/) {}
};

}  // namespace Platform::AbTest

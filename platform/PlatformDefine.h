#pragma once

#include <string>

namespace Platform {

// Under which names the game is known outside.
struct PlatformDefine {
    static constexpr const char* ProductionId = "d05cb0bb1e5000000000a001";  // the game's name for the maker's libraries
    static std::string AppStoreUrl();                                        // its page in the store
};

}  // namespace Platform

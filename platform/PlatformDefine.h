#pragma once

namespace Platform {

struct PlatformDefine {
    static constexpr const char* ProductionId = "d05cb0bb1e5000000000a001";  // the game's name for the maker's libraries
};

}  // namespace Platform

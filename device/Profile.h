#pragma once

#include <string>

#include "engine/base/Fields.h"

// The phone that the game believes it runs on, and how it answers. Tests and the
// settings file of the pretended phone put another one in place.
namespace Device {

struct Profile {
    std::string applicationVersion = "1.0.0";
    std::string country = "US";
    std::string language = "EN";
    bool reachable = true;  // some network is there
    FIELDS(applicationVersion, country, language, reachable)

    static Profile& Current();
};

}  // namespace Device

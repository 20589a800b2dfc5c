/*
 * Holds version and device minimums for the app, with a list of forced versions.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/store/Record.h"

namespace Store {

struct VersionUpdateData : Record<VersionUpdateData> {
    std::string MinAppVersion;
    std::optional<std::vector<std::string>> ForceVersions;
    bool CanGuideNewUpdate = false;
    float MinRAM = 0, MinSystemVersion = 0, MinIPadSystemVersion = 0, MinIPodSystemVersion = 0;
    FIELDS(MinAppVersion, ForceVersions, CanGuideNewUpdate, MinRAM, MinSystemVersion, MinIPadSystemVersion, MinIPodSystemVersion)

    // What the device must have does not depend on the player.
    void Reset() {
        // Only these three members change; the RAM and system minimums keep their values, which
        // assigning a whole new record would lose.
        MinAppVersion.clear();
        ForceVersions.emplace();
        CanGuideNewUpdate = true;
    }
};

}  // namespace Store

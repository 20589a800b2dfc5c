#pragma once

namespace VersionUpdate {

// New versions of the game.
class VersionUpdateManager {
public:
    static void GotoUpdate();  // opens the game's page in the store
};

}  // namespace VersionUpdate

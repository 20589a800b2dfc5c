#pragma once

#include <functional>

#include "core/utils/ComponentSingleton.h"
#include "progress/record/VersionUpdateDataManager.h"

namespace VersionUpdate {

// New versions of the game: asks the content server which ones are too old.
class VersionUpdateManager : public Utils::ComponentSingleton<VersionUpdateManager> {
public:
    using Manifest = Data::VersionUpdate::VersionUpdateDataManager::Manifest;

    // The callback comes once, much later; not at all when the server says nothing that can be read.
    void Request(std::function<void(Manifest)> callback);
    static bool CheckCanUpdateByDeviceInfo();  // this phone can run the newest version
    static void GotoUpdate();                  // opens the game's page in the store
};

}  // namespace VersionUpdate

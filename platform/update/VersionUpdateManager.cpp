#include "platform/update/VersionUpdateManager.h"

#include <fmt/format.h>

#include "device/Profile.h"
#include "device/services/AppServices.h"

namespace VersionUpdate {

void VersionUpdateManager::GotoUpdate() {
    Device::OpenInBrowser(fmt::format("https://store.example.com/store/apps/details?id={}", Device::Profile::Current().applicationId));
}

}  // namespace VersionUpdate

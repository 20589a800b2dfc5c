/*
 * Keeps the version rules of the last manifest in the save and answers from them whether a version
 * is too old or has to be replaced. SaveVersionData overwrites all that was saved before, and both
 * checks parse the saved texts anew at each call. Between Init and Release, each change of day
 * lets the new version be offered again.
 */
#include "progress/record/VersionUpdateDataManager.h"

#include <algorithm>

#include "core/message/Messager.h"
#include "core/store/StoreManager.h"

namespace Data::VersionUpdate {

using Engine::Version;
using Message::MessageCmd;
using Message::Messager;

void VersionUpdateDataManager::Init() { Messager::Add(MessageCmd::OnCrossDay, this, &VersionUpdateDataManager::OnCrossDay); }

void VersionUpdateDataManager::Release() {
    Messager::Remove(MessageCmd::OnCrossDay, this, &VersionUpdateDataManager::OnCrossDay);
}

void VersionUpdateDataManager::SaveVersionData(Manifest manifest) {
    Store::VersionUpdateData& saved = Saved();
    saved.MinAppVersion = std::move(manifest.MinAppVersion);
    saved.ForceVersions = std::move(manifest.ForceVersions);
    saved.MinRAM = manifest.MinRAM;
    saved.MinSystemVersion = manifest.MinSystemVersion;
    saved.MinIPadSystemVersion = manifest.MinIPadSystemVersion;
    saved.MinIPodSystemVersion = manifest.MinIPodSystemVersion;
    Store::StoreManager::Instance()->SaveLater();
}

// False when the saved text can't be parsed, and for the oldest supported version itself.
bool VersionUpdateDataManager::IsLowerThanMinVersion(const Version& version) const {
    auto oldest = Version::Parse(Saved().MinAppVersion);
    return oldest && version < *oldest;
}

// No list yet means false; a text that can't be parsed gives an empty result, which equals no
// version.
bool VersionUpdateDataManager::IsForceUpdateVersion(const Version& version) const {
    const auto& forced = Saved().ForceVersions;
    return forced && std::ranges::any_of(*forced, [&](const std::string& text) { return Version::Parse(text) == version; });
}

}  // namespace Data::VersionUpdate

#pragma once

#include "core/store/StoreRoot.h"
#include "core/store/records/VersionUpdateData.h"
#include "core/utils/Singleton.h"
#include "engine/base/Version.h"

namespace Data::VersionUpdate {

// What the maker last said about versions: which is the oldest one that is supported,
// which must be replaced, and what a device needs for a new one.
class VersionUpdateDataManager : public Utils::Singleton<VersionUpdateDataManager> {
public:
    void Init();
    void Release();

    // What came with an answer; it is saved at once.
    struct Manifest {
        std::string MinAppVersion;
        std::vector<std::string> ForceVersions;
        float MinRAM = 0, MinSystemVersion = 0, MinIPadSystemVersion = 0, MinIPodSystemVersion = 0;
    };
    void SaveVersionData(Manifest manifest);

    // Texts that are no versions count for nothing.
    bool IsLowerThanMinVersion(const Engine::Version& version) const;
    bool IsForceUpdateVersion(const Engine::Version& version) const;

    bool& CanGuideNewUpdate() { return Saved().CanGuideNewUpdate; }  // the new version may be offered today
    float MinRAM() const { return Saved().MinRAM; }
    float MinSystemVersion() const { return Saved().MinSystemVersion; }

private:
    static Store::VersionUpdateData& Saved() { return Store::StoreRoot::Inst->VersionUpdate; }
    void OnCrossDay(int) { CanGuideNewUpdate() = true; }
};

}  // namespace Data::VersionUpdate

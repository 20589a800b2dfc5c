#pragma once

#include <string>

#include "core/store/Record.h"
#include "engine/time/DateTime.h"

namespace Store {

// The installation, its days and sessions.
struct CommonData : Record<CommonData> {
    Engine::DateTime InstallTime, LastOpenAIHelpTime;
    std::string InstallVersion, GameVersion;
    int DataVersionCode = 0;
    std::string BigVersion;
    bool IsFirstSession = true;
    int LastDayTime = 0, DayBefore = 0;  // the last two days that it has seen
    int PlayDays = 0;                    // since the installation, played or not
    int LiveDays = 0;                    // on which the game was started
    bool IsLiveDay = false, IsShowBanner = false, HasSendResolution = false;
    int AbTestGroupId = 0;
    std::string AbTestPlayerId;
    bool MigratedPushComplete = false;
    int SessionCountToday = 0;
    FIELDS(InstallTime, LastOpenAIHelpTime, InstallVersion, GameVersion, DataVersionCode, BigVersion, IsFirstSession, LastDayTime,
           PlayDays, LiveDays, IsLiveDay, IsShowBanner, HasSendResolution, AbTestGroupId, AbTestPlayerId, MigratedPushComplete,
           SessionCountToday, DayBefore)

    void Reset();  // made now, by this version
};

}  // namespace Store

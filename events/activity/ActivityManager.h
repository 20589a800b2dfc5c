#pragma once

#include <vector>

#include "core/store/SavedEnums.h"
#include "core/utils/Singleton.h"

namespace Logic::Activity {

// Starts and ends the timed events. As long as nobody makes it, none begins.
class ActivityManager : public Utils::Singleton<ActivityManager> {
public:
    using ActivityType = Data::Activity::ActivityType;

    void StartAfterAllInit() {}          // every manager is there: running events go on, the next ones are queued
    void CheckActivity(ActivityType) {}  // this kind is open now: its next event may begin

    void SetCheckTimer(float) {}  // seconds until it looks at its events again

    // The clock has jumped: looks at everything that waits for a time.
    void ReCheckWaitOpen() {}
    void ReCheckWaitEnd() {}
    std::vector<ActivityType> ReCheckWaitStart() { return {}; }  // the kinds that changed
};

}  // namespace Logic::Activity

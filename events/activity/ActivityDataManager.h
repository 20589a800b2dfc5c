#pragma once

#include "core/store/StoreRoot.h"
#include "core/utils/Singleton.h"

namespace Data::Activity {

// Which timed events run, and which kinds are open to the player.
class ActivityDataManager : public Utils::Singleton<ActivityDataManager> {
public:
    OneActivityData* GetSimpleActivity(ActivityType type) const;  // none when none has begun
    bool IsState(ActivityType type, ActivityState state) const;

    Unlock::UnlockState GetActivityUnlock(ActivityType type) const;
    void SetActivityUnlock(ActivityType type, Unlock::UnlockState state);

private:
    static Store::ActivityData& Saved() { return Store::StoreRoot::Inst->Activity; }
};

}  // namespace Data::Activity

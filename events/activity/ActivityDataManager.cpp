#include "events/activity/ActivityDataManager.h"

namespace Data::Activity {

using Unlock::UnlockState;

OneActivityData* ActivityDataManager::GetSimpleActivity(ActivityType type) const {
    const auto& events = Saved().SimpleActivityData;
    return events ? events->Get(type).Get() : nullptr;
}

bool ActivityDataManager::IsState(ActivityType type, ActivityState state) const {
    const OneActivityData* event = GetSimpleActivity(type);
    return event && event->State == state;
}

UnlockState ActivityDataManager::GetActivityUnlock(ActivityType type) const {
    const auto& states = Saved().SimpleActivityUnlockState;
    return states ? states->Get(type) : UnlockState::Lock;
}

void ActivityDataManager::SetActivityUnlock(ActivityType type, UnlockState state) {
    auto& states = Saved().SimpleActivityUnlockState;
    if (!states) states.emplace();
    states->Set(type, state);
}

}  // namespace Data::Activity

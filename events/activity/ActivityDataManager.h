#pragma once

#include <vector>

#include "core/store/records/OneActivityData.h"
#include "core/utils/Singleton.h"
#include "engine/base/OrderedMap.h"
#include "events/activity/WaitQueue.h"

namespace Store {
struct ActivityData;
}

namespace Data::Activity {

// The records of the timed events: which run, in which state, and which kinds are open to
// the player. One object stands for an event in the save, in the live table and in the
// queues of the scheduler, so a change of its state is saved with the next save.
//
// Only the scheduler (Logic::Activity::ActivityManager) moves a record on. All others ask:
//
//   if (ActivityDataManager::Instance()->IsState(ActivityType::Race, ActivityState::Opening)) ...
class ActivityDataManager : public Utils::Singleton<ActivityDataManager> {
public:
    using LiveTable = Engine::OrderedMap<ActivityType, Engine::OrderedMap<int, ActivityRef>>;

    void Init();

    // --- the event of a kind that has begun and is not over; at most one
    OneActivityData* GetSimpleActivity(ActivityType type) const;
    bool IsState(ActivityType type, ActivityState state) const;
    void SetSimpleActivity(ActivityType type, OneActivityData& event);
    void RemoveSimpleActivity(ActivityType type);

    // --- whether the player has reached a kind: it gets no window before
    Unlock::UnlockState GetActivityUnlock(ActivityType type) const;
    void SetActivityUnlock(ActivityType type, Unlock::UnlockState state);

    void SetActivityLastDay(ActivityType type, int day);  // on which the last one began

    // --- the live table: all that has begun, by kind and round
    const LiveTable& AllActivityData() const { return live_; }
    OneActivityData* GetActivity(ActivityType type, int id) const;
    void OpenActivity(OneActivityData& event);
    void DeleteActivity(const OneActivityData& event);
    void DeleteActivity(ActivityType type);  // ends all of the kind

    // --- what waits; for the scheduler
    WaitQueue WaitOpen{&OneActivityData::StartTime};
    WaitQueue WaitEnd{&OneActivityData::EndTime};

    // --- what was played, by its first day. A window that follows from the date alone does not open again when the clock
    // is set back; a round of the calendar does: to whoever had a clock that ran ahead it would be lost
    void RememberRound(const OneActivityData& event);
    void ForgetRound(const OneActivityData& event);  // the clock was wrong when it ended
    bool IsRoundPlayed(ActivityType type, int firstDay) const;

    // --- tables by kind
    const std::vector<int>& GetActivityCheckList(ActivityType type) const;  // rows of the calendar, ascending
    std::vector<int> GetAiRandomList(int aiType) const;                     // rows of ConfNewAIInfo, in their order

private:
    static Store::ActivityData& Saved();

    LiveTable live_;
    Engine::OrderedMap<ActivityType, std::vector<int>> activityCheck_;
    Engine::OrderedMap<int, std::vector<int>> aiDict_;
};

}  // namespace Data::Activity

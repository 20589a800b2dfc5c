/*
 * Holds the saved state of the daily tasks: nested lists of pooled slots, the counters and flags
 * around them, and an optional dictionary keyed by listener. The default member values and the
 * values after Reset are not the same, so a record that was merely constructed differs from one
 * that was reset.
 */
#pragma once

#include <optional>
#include <vector>

#include "core/config/TableEnums.h"
#include "core/pool/Pool.h"
#include "core/store/Record.h"
#include "core/store/SavedEnums.h"
#include "engine/base/OrderedMap.h"

namespace Store {

// One slot of a daily task.
struct OneTaskData : Pool::PoolInfo {
    int Id = 0, Count = 0;
    Data::Task::TaskState State{};
    Data::Task::TaskFinishType FinishType{};
    FIELDS(Id, Count, State, FinishType)

    void Reset() {
        // A cleared slot carries -1 in both numbers, while a newly constructed one has 0.
        Id = Count = -1;
        State = {};
        FinishType = {};
    }
};

struct TaskData : Record<TaskData> {
    std::vector<std::vector<Pool::Ref<OneTaskData>>> AllTask;
    int DailyTaskGroup = 0;
    Data::Unlock::UnlockState DailyTaskUnlock{};
    int DailyTaskIndex = 0;
    bool FirstDailyTaskFinish = false, DailyTaskDone = false;
    int DailyTaskGroupTotal = 0, DailyTaskPlayCount = 0, DailyGroupPlayCount = 0;
    bool IsDailyTaskRewardUnlock = false, NeedCheckDaily = false;
    int PlayDays = 0;
    bool DailyTaskNeedCheck = false;
    // Absent by default, which is distinct from present and empty.
    std::optional<Engine::OrderedMap<Data::Task::TaskListener, int>> DailyTaskLeftDict;
    bool HasDailyTaskReward = false, HasAllDailyTaskReward = false, DailyTaskDayFirst = true;
    int RefreshCount = 0;
    FIELDS(AllTask, DailyTaskGroup, DailyTaskUnlock, DailyTaskIndex, FirstDailyTaskFinish, DailyTaskDone, DailyTaskGroupTotal,
           DailyTaskPlayCount, DailyGroupPlayCount, IsDailyTaskRewardUnlock, NeedCheckDaily, PlayDays, DailyTaskNeedCheck,
           DailyTaskLeftDict, HasDailyTaskReward, HasAllDailyTaskReward, DailyTaskDayFirst, RefreshCount)

    void Reset() {
        *this = {};
        // Has to come after the assignment above, which would put these three back to 0.
        DailyTaskGroup = DailyTaskIndex = PlayDays = -1;
        // Makes the dictionary present but empty, so that it can be used without a check after a
        // Reset.
        DailyTaskLeftDict.emplace();
    }
};

}  // namespace Store

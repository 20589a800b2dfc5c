#pragma once

#include <unordered_map>
#include <vector>

#include "core/store/StoreRoot.h"
#include "core/store/records/TaskData.h"
#include "core/utils/Singleton.h"

namespace Config {
struct ConfTaskBank;
}

namespace Data::Task {

enum class TaskType { Daily, Length };

// The tasks that the player holds. Each listens to one counter of the game; at its
// target it waits to be claimed, or completes by itself. Today only the daily task
// lives here, one at a time.
//
// A task is known by its uid: the kind of task and the row of the task bank in one number.
class TaskBankDataManager : public Utils::Singleton<TaskBankDataManager> {
public:
    using TaskRef = Pool::Ref<Store::OneTaskData>;

    void Init();

    // False when it is held already.
    bool AcceptTask(TaskType type, int id, TaskFinishType finishType);
    void CheckListener(TaskListener listener, int count);  // the game has counted so many more

    Store::OneTaskData* GetTaskData(int uid) const;  // none when it is not held
    void FinishTask(TaskType type, int id);          // completes it, when its target is reached
    bool DoneTask(TaskType type, int id);            // drops it; false when it is not held

    // --- the daily task
    Store::OneTaskData* GetDailyTask() const;  // none when none is held
    void FinishDailyTask();
    void GiveUpDailyTask();  // drops it in whatever state

    static int CalcTaskId(TaskType type, int id);
    static int CalcConfigId(int uid);
    static TaskType CalcConfigType(int uid);

private:
    static std::vector<std::vector<TaskRef>>& AllTask() { return Store::StoreRoot::Inst->Task.AllTask; }
    bool AddTaskProcess(Store::OneTaskData& task, int count);  // true at the target
    void AddTaskListener(const Store::OneTaskData& task);
    void RemoveTaskListener(const Store::OneTaskData& task);
    void Forget(const TaskRef& task);

    std::unordered_map<int, TaskRef> tasks_;                        // by uid
    std::unordered_map<TaskListener, std::vector<int>> listeners_;  // uids
};

}  // namespace Data::Task

/*
 * Keeps the held tasks in three places that must agree: the saved lists by type, the map by uid
 * and the uids under each listener. AcceptTask enters a task in them, and Init rebuilds the last
 * two from the save. CheckListener raises the counts and marks a task Finish at its target, then
 * completes it or leaves it to be claimed. Completion and giving up both end in Forget, which
 * returns the record to the pool.
 */
#include "progress/quest/TaskBankDataManager.h"

#include <algorithm>
#include <cstdint>

#include "core/config/DailyTables.h"
#include "core/log/Log.h"
#include "progress/handler/TaskHandler.h"
#include "progress/quest/TaskDataFactory.h"

namespace Data::Task {

using Config::ConfTaskBank;
using Handler::TaskHandler;
using Store::OneTaskData;

namespace {

// Ids of the task bank must stay below this, or the uid cannot be split again. A type of value 1
// with row 25 gives 1000025; division brings back 1, the remainder 25. Daily is 0, so its uids
// equal the row ids.
constexpr int IdsPerType = 1'000'000;

constexpr std::size_t Daily = static_cast<std::size_t>(TaskType::Daily);

}  // namespace

int TaskBankDataManager::CalcTaskId(TaskType type, int id) { return static_cast<int>(type) * IdsPerType + id; }

int TaskBankDataManager::CalcConfigId(int uid) { return uid % IdsPerType; }

TaskType TaskBankDataManager::CalcConfigType(int uid) { return static_cast<TaskType>(uid / IdsPerType); }

// To be run once: a second run would list each uid twice under its listener, and progress would
// count double.
void TaskBankDataManager::Init() {
    for (auto& list : AllTask()) {
        std::erase(list, nullptr);
        for (const TaskRef& task : list) {
            if (task->State == TaskState::None) task->State = TaskState::Opening;
            tasks_[task->Id] = task;
            AddTaskListener(*task);
        }
    }
}

OneTaskData* TaskBankDataManager::GetTaskData(int uid) const {
    auto task = tasks_.find(uid);
    return task == tasks_.end() ? nullptr : task->second.Get();
}

bool TaskBankDataManager::AcceptTask(TaskType type, int id, TaskFinishType finishType) {
    int uid = CalcTaskId(type, id);
    // A task already held keeps its count and state.
    if (GetTaskData(uid)) return false;
    TaskRef task = TaskDataFactory::Pop();
    task->Id = uid;
    task->Count = 0;
    task->State = TaskState::Opening;
    task->FinishType = finishType;
    tasks_[uid] = task;
    auto place = static_cast<std::size_t>(type);
    // The save may have fewer lists than the type needs; place 0 needs one.
    if (AllTask().size() <= place) AllTask().resize(place + 1);
    AllTask()[place].push_back(task);
    AddTaskListener(*task);
    return true;
}

// --- progress

void TaskBankDataManager::AddTaskListener(const OneTaskData& task) {
    // Without a row in the task bank the task is held but gets no progress.
    if (const auto* row = ConfTaskBank::Get(CalcConfigId(task.Id))) listeners_[row->Type].push_back(task.Id);
}

void TaskBankDataManager::RemoveTaskListener(const OneTaskData& task) {
    const auto* row = ConfTaskBank::Get(CalcConfigId(task.Id));
    if (row) std::erase(listeners_[row->Type], task.Id);
}

bool TaskBankDataManager::AddTaskProcess(OneTaskData& task, int count) {
    const auto* row = ConfTaskBank::Get(CalcConfigId(task.Id));
    if (!row) return false;
    int before = task.Count;
    // Added in 64 bits so that a large count cannot overflow, then capped: 8 and 5 more at a
    // target of 10 give 10.
    task.Count = static_cast<int>(std::min<std::int64_t>(std::int64_t{before} + count, row->Target));
    TaskHandler::TaskCountChange(CalcConfigType(task.Id), before, task.Count);
    return task.Count >= row->Target;
}

void TaskBankDataManager::CheckListener(TaskListener listener, int count) {
    // Finished tasks leave the list, so it is not the one that is walked.
    for (int uid : std::vector<int>(listeners_[listener])) {
        // Looked up anew, as a uid in the copy may have been dropped during the walk.
        OneTaskData* task = GetTaskData(uid);
        if (!task || !AddTaskProcess(*task, count)) continue;
        // Must be set before FinishTask, which turns away every other state.
        task->State = TaskState::Finish;
        if (task->FinishType == TaskFinishType::Auto) {
            FinishTask(CalcConfigType(uid), CalcConfigId(uid));
        } else {
            // It stays in the lists and the map until it is claimed, but counts no further.
            RemoveTaskListener(*task);
        }
    }
}

// --- the end of a task

void TaskBankDataManager::FinishTask(TaskType type, int id) {
    const OneTaskData* task = GetTaskData(CalcTaskId(type, id));
    if (!task || task->State != TaskState::Finish) return;
    // Called while the task is still held; after DoneTask its uid finds nothing.
    TaskHandler::TaskDone(type);
    DoneTask(type, id);
}

bool TaskBankDataManager::DoneTask(TaskType type, int id) {
    // Takes a reference of its own, since the record is still needed once the lists have dropped
    // theirs.
    TaskRef task = GetTaskData(CalcTaskId(type, id));
    if (!task) return false;
    for (auto& list : AllTask()) std::erase(list, task.Get());
    Forget(task);
    return true;
}

void TaskBankDataManager::Forget(const TaskRef& task) {
    RemoveTaskListener(*task);
    tasks_.erase(task->Id);
    // Comes last: the two steps above still read the Id, and a pooled record may be reset for
    // another task.
    TaskDataFactory::Push(task);
}

// --- the daily task

OneTaskData* TaskBankDataManager::GetDailyTask() const {
    const auto& all = AllTask();
    return all.size() > Daily && !all[Daily].empty() ? all[Daily].front().Get() : nullptr;
}

void TaskBankDataManager::FinishDailyTask() {
    const OneTaskData* task = GetDailyTask();
    if (!task || task->State != TaskState::Finish) return Log::D::Error("任务没完成，不能领取奖励");
    FinishTask(TaskType::Daily, CalcConfigId(task->Id));
}

void TaskBankDataManager::GiveUpDailyTask() {
    if (AllTask().size() <= Daily) return;
    // The saved list is emptied first, so the loop walks its own copy. TaskHandler::TaskDone is
    // not called, as nothing was completed.
    for (const TaskRef& task : std::exchange(AllTask()[Daily], {})) Forget(task);
}

}  // namespace Data::Task

#pragma once

#include "progress/quest/TaskBankDataManager.h"

namespace Handler {

// The rules of the daily quest: when a task is accepted, what counts for it, what
// claiming it brings, what a new day or an ad changes. The changes are made by data
// commands, so that the level map can show them later.
//
// Tasks advance only with won main levels.
class TaskHandler {
public:
    static void EnterGame();
    static void OnCrossDay();

    // --- a main level was won
    static void CheckTaskListener();  // what its counters say

    // --- the level map opens
    static void CheckCrossDay();             // accepts what a new day has brought, unless a won level did
    static void CheckTaskIsFinish();         // claims the finished task, or accepts the next
    static void CheckDailyTask(bool force);  // accepts the current task, if it is due

    static void RefreshQuest();  // the player wants other tasks, for an ad
    static void DealDailyTaskReward(bool force);
    static bool CheckNextDailyTask(int index, int groupId);  // accepts that task, if one is due
    static bool CheckRewardUnlock(int item);                 // the player can use it

    // --- for the task store
    static void TaskCountChange(Data::Task::TaskType type, int oldNum, int newNum);
    static void TaskDone(Data::Task::TaskType type);  // it is claimed now
};

}  // namespace Handler

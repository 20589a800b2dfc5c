#pragma once

#include "core/config/ConfigIdCount.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/TaskData.h"
#include "core/utils/Singleton.h"
#include "play/model/PlayTypes.h"

namespace Config {
struct ConfDailyTask;
struct ConfTaskBank;
}  // namespace Config

namespace Data::Task {

// What the level map is told when the daily quest changes.
struct DailyTaskData {
    int Group = 0, Index = 0;
    bool isRewardUnlock = false;
    bool IsDayFirst = false;  // of the first group of its day
};
struct DailyTaskAdd {
    int Old = 0, NewValue = 0, Group = 0, Index = 0;
    int Coin = 0;  // the player's coins at that moment
    bool IsDayFirst = false;
};

// The daily quest: which group of tasks the player is at, and which task of it. A new
// group comes with every day, or for an ad. Handler::TaskHandler has the rules.
class DailyTaskDataManager : public Utils::Singleton<DailyTaskDataManager> {
public:
    using UnlockState = Unlock::UnlockState;

    bool NeedAcceptDailyTask = false;  // at the next check
    int NewAddMoveNum = 0;             // extra moves that the last reward brought

    int DailyTaskGroup() const { return Saved().DailyTaskGroup; }
    int DailyTaskIndex() const { return Saved().DailyTaskIndex; }  // from 1 on; behind the last task the group is done
    int AddDailyIndex() { return ++Saved().DailyTaskIndex; }
    int DailyTaskGroupTotal() const { return Saved().DailyTaskGroupTotal; }  // groups drawn so far
    bool& FirstDailyTaskFinish() { return Saved().FirstDailyTaskFinish; }    // a task was claimed once
    bool& DailyTaskDone() { return Saved().DailyTaskDone; }
    bool& IsDailyTaskRewardUnlock() { return Saved().IsDailyTaskRewardUnlock; }  // the player can use its reward
    bool& NeedCheckDaily() { return Saved().NeedCheckDaily; }                    // a group was drawn away from the map
    bool& DailyTaskNeedCheck() { return Saved().DailyTaskNeedCheck; }            // the tutorial may come
    bool& DailyTaskDayFirst() { return Saved().DailyTaskDayFirst; }              // no group was finished today
    bool& HasOneDailyTaskReward() { return Saved().HasDailyTaskReward; }
    bool& HasAllDailyTaskReward() { return Saved().HasAllDailyTaskReward; }
    int& DailyTaskPlayCount() { return Saved().DailyTaskPlayCount; }    // main levels started since the task was accepted,
    int& DailyGroupPlayCount() { return Saved().DailyGroupPlayCount; }  // ... the group was drawn
    int& PlayDays() { return Saved().PlayDays; }
    int& RefreshCount() { return Saved().RefreshCount; }                      // groups that ads brought today
    bool CanRefresh() const { return Saved().RefreshCount < MostRefreshes; }  // one more may come

    UnlockState DailyTaskUnlockState() const { return Saved().DailyTaskUnlock; }
    void SetDailyTaskUnlockState(UnlockState state);
    bool IsDailyTaskUnlock() const { return DailyTaskUnlockState() == UnlockState::Unlock; }
    bool IsDailyTaskLock() const { return DailyTaskUnlockState() == UnlockState::Lock; }
    bool IsDailyTaskCanGuide() const { return DailyTaskUnlockState() == UnlockState::CanGuide; }

    void ResetDailyGroup();                       // draws a new one
    void UpdateForLv(int levelId, int playDays);  // the level was won
    void UpdateForGameStart(Play::Game::GameType type);

    const Config::ConfDailyTask* GetGroupConfig() const;        // none when the table lacks the group
    const Config::ConfTaskBank* GetCurDailyTaskConfig() const;  // none when the group is done
    bool IsDailyTaskAllDone() const;
    // What a task of the group brings; nothing for an index without a task. In the first group of a day
    // the last one brings a pack of cards to those who have the album.
    static Config::ConfigIdCount RewardOf(const Config::ConfDailyTask& group, int index, bool hasAlbum, bool isDayFirst);

private:
    static constexpr int MostRefreshes = 5;  // a day

    static Store::TaskData& Saved() { return Store::StoreRoot::Inst->Task; }
};

}  // namespace Data::Task

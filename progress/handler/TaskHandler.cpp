/*
 * Carries the daily quest through its cycle: a task is accepted, fed with the counters of won
 * levels, claimed, and followed by the next of its group. Accepting and claiming go through data
 * commands added to CmdManager, while flags in DailyTaskDataManager carry over what is due:
 * NeedCheckDaily waits for CheckCrossDay, and NeedAcceptDailyTask lets a task be accepted without
 * force. Task indexes count from 1, so an index equal to the group's size is the last task.
 */
#include "progress/handler/TaskHandler.h"

#include "core/config/DailyTables.h"
#include "core/config/ItemIds.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/CommonData.h"
#include "events/album/DreamAlbumDataManager.h"
#include "play/flow/LogicManager.h"
#include "play/model/GameDataManager.h"
#include "progress/bullet/BulletDataManager.h"
#include "progress/cmd/CmdManager.h"
#include "progress/cmd/TaskCmds.h"
#include "progress/days/EnvDataManager.h"
#include "progress/level/LevelDataManager.h"
#include "progress/quest/DailyTaskDataManager.h"
#include "progress/record/AnalyzeDataManager.h"
#include "ui/home/GameNavigation.h"

namespace Handler {

using namespace Logic::Cmd;
using Data::Analyze::AnalyzeDataManager;
using Data::Analyze::AnalyzeLocalData;
using Data::Task::DailyTaskDataManager;
using Data::Task::TaskBankDataManager;
using Data::Task::TaskListener;
using Data::Task::TaskState;
using Data::Task::TaskType;
using Message::MessageCmd;
using Message::Messager;
using UI::GameNavigation::GameNavigationBarPage;

namespace {

DailyTaskDataManager& Quest() { return *DailyTaskDataManager::Instance(); }

int TaskCount() {
    const auto* group = Quest().GetGroupConfig();
    return group ? static_cast<int>(group->Task.size()) : 0;
}

bool IsFinished() {
    const auto* task = TaskBankDataManager::Instance()->GetDailyTask();
    return task && task->State == TaskState::Finish;
}

// The finished task brings its reward, and the last one of a group that of the group.
void Claim() {
    // Read before the command is added, so that the lines below mean the task being claimed even
    // if claiming moves the quest on. With five tasks, index 4 brings its own reward only, and
    // index 5 that of the group as well.
    int group = Quest().DailyTaskGroup(), index = Quest().DailyTaskIndex();
    CmdManager::Instance()->AddCmd(DataCmdFactory::PopCmd<DataCmd::AcceptTaskRewardAndFinishCmd>(), true);
    if (index != TaskCount()) return;
    auto cmd = DataCmdFactory::PopCmd<DataCmd::FinishAllDailyTaskCmd>();
    cmd->Init(group, index);
    CmdManager::Instance()->AddCmd(cmd, true);
}

void Accept(int group, int index) {
    TaskBankDataManager::Instance()->GiveUpDailyTask();
    auto cmd = DataCmdFactory::PopCmd<DataCmd::AcceptDailyTaskCmd>();
    cmd->Init(group, index);
    CmdManager::Instance()->AddCmd(cmd, true);
}

// Another group: on the map its first task is accepted at once, elsewhere when the map opens.
void DrawGroup(bool isOnMap, bool force) {
    Quest().ResetDailyGroup();
    if (isOnMap) {
        TaskHandler::CheckDailyTask(force);
    } else {
        // The held task belongs to the group just replaced, so it goes at once. NeedCheckDaily
        // then makes CheckCrossDay accept the new one by force, whatever was passed here.
        TaskBankDataManager::Instance()->GiveUpDailyTask();
        Quest().NeedCheckDaily() = true;
    }
    Messager::Dispatch(MessageCmd::GameLevelRefreshQuest);
}

}  // namespace

// Only marks that a task must be accepted, because none is held or the held one has another id
// than the current row yields; CheckDailyTask and CheckNextDailyTask act on the mark later.
void TaskHandler::EnterGame() {
    Quest().UpdateForLv(Data::Level::LevelDataManager::Instance()->CurLevelId(), Store::StoreRoot::Inst->Common.LiveDays);
    const auto* held = TaskBankDataManager::Instance()->GetDailyTask();
    const auto* due = Quest().GetCurDailyTaskConfig();  // an update may have given the group another one
    if (due && (!held || held->Id != TaskBankDataManager::CalcTaskId(TaskType::Daily, due->ID)))
        Quest().NeedAcceptDailyTask = true;
}

void TaskHandler::OnCrossDay() {
    if (Quest().IsDailyTaskLock()) return;
    int& days = Quest().PlayDays();
    // -1 means not counted yet, and the count then begins at LiveDays: with LiveDays 5 it becomes
    // 5, and 6 on the next new day.
    days = days == -1 ? Store::StoreRoot::Inst->Common.LiveDays : days + 1;
    Quest().RefreshCount() = 0;
    if (IsFinished()) {  // the map first gives what was won yesterday
        // Drawing a group now would replace the finished task before its reward was claimed.
        Quest().NeedCheckDaily() = true;
        return;
    }
    Quest().DailyTaskDayFirst() = true;
    DrawGroup(GameNavigationBarPage::IsOpening(), false);
}

// --- a main level was won

void TaskHandler::CheckTaskListener() {
    // Each of these listeners takes one counter as it is. Fall and PopRarara stand apart, as the
    // second is a sum: with 4 destroyed, 3 fallen and 2 matched, Fall hears 3 and PopRarara 9.
    constexpr std::pair<TaskListener, int AnalyzeLocalData::*> Counters[] = {
        {TaskListener::PopRed, &AnalyzeLocalData::PopRedGame},
        {TaskListener::PopBlue, &AnalyzeLocalData::PopBlueGame},
        {TaskListener::PopYellow, &AnalyzeLocalData::PopYellowGame},
        {TaskListener::PopGreen, &AnalyzeLocalData::PopGreenGame},
        {TaskListener::ReBoundCount, &AnalyzeLocalData::ReBoundCountGame},
        {TaskListener::UseBomb, &AnalyzeLocalData::BombFireCountGame},
        {TaskListener::UseRocket, &AnalyzeLocalData::LaserFireCountGame},
        {TaskListener::UseBulletBlackHole, &AnalyzeLocalData::BlackHoleFireGame},
        {TaskListener::UseBulletRararaFiller, &AnalyzeLocalData::RararaFillerFireGame},
        {TaskListener::UseBulletRainbow, &AnalyzeLocalData::RainbowBombFireGame},
        {TaskListener::UseBulletHorLine, &AnalyzeLocalData::LaserBombFireGame},
    };
    CheckCrossDay();  // a level that midnight came into counts for the new day, like one that is begun in the morning
    const AnalyzeLocalData& game = AnalyzeDataManager::Instance()->Local;
    auto& tasks = *TaskBankDataManager::Instance();
    tasks.CheckListener(TaskListener::Fall, game.FallCountGame);
    tasks.CheckListener(TaskListener::PopRarara, game.DestroyCountGame + game.FallCountGame + game.MatchCountGame);
    for (auto [listener, counter] : Counters) tasks.CheckListener(listener, game.*counter);
}

// --- the level map opens

void TaskHandler::CheckCrossDay() {
    // Reading and clearing the flag in one step makes the work happen once, whether a won level or
    // the map comes first. A finished task must be claimed before its group is reset; after
    // DrawGroup only accepting is left.
    if (!std::exchange(Quest().NeedCheckDaily(), false)) return;
    if (IsFinished()) {
        Claim();
        Quest().DailyTaskDayFirst() = true;
        Quest().ResetDailyGroup();
    }
    CheckDailyTask(true);
}

void TaskHandler::CheckTaskIsFinish() {
    if (!TaskBankDataManager::Instance()->GetDailyTask()) {
        CheckDailyTask(false);  // the quest was opened by the start of the game
    } else if (IsFinished()) {
        DealDailyTaskReward(false);
    } else {
        // The current index is passed, not the next: this catches a task that was marked as due
        // but not accepted yet. With nothing due, the held task simply goes on.
        CheckNextDailyTask(Quest().DailyTaskIndex(), Quest().DailyTaskGroup());
    }
}

void TaskHandler::CheckDailyTask(bool force) {
    // Force overrides a missing mark and a group that is all done, but not the lock.
    bool isDue = force || (Quest().NeedAcceptDailyTask && !Quest().IsDailyTaskAllDone());
    if (!Quest().IsDailyTaskLock() && isDue) Accept(Quest().DailyTaskGroup(), Quest().DailyTaskIndex());
}

bool TaskHandler::CheckNextDailyTask(int index, int groupId) {
    const auto* group = Config::ConfDailyTask::Get(groupId);
    // With five tasks, index 5 can still be accepted, while 6 is refused and so ends the group.
    if (Quest().IsDailyTaskLock() || !group || index > static_cast<int>(group->Task.size())) return false;
    if (!Quest().NeedAcceptDailyTask && !Quest().DailyTaskDone()) return false;
    Accept(groupId, index);
    return true;
}

void TaskHandler::DealDailyTaskReward(bool force) {
    if (Quest().IsDailyTaskLock() || (Quest().IsDailyTaskAllDone() && !force)) return;
    // The next task is worked out from these values, not read again after Claim. Of three tasks,
    // claiming 2 sets the mark and goes on to 3; claiming 3 sets no mark, and CheckNextDailyTask
    // refuses 4.
    int group = Quest().DailyTaskGroup(), index = Quest().DailyTaskIndex();
    if (!Quest().GetGroupConfig()) return Log::D::Error("[TaskHandler] No daily task group {0}", group);
    Claim();
    if (index != TaskCount()) Quest().NeedAcceptDailyTask = true;
    CheckNextDailyTask(index + 1, group);
}

void TaskHandler::RefreshQuest() {
    if (!Quest().CanRefresh()) return;
    Logic::LogicManager::ShowRewardAd({
        .Tag = "quest_refresh",
        .OnSuccess =
            [] {
                // Counted only when the ad succeeds, so one that is not ready uses up no refresh.
                ++Quest().RefreshCount();
                auto* bar = GameNavigationBarPage::Instance();
                bool isOnMap = bar && GameNavigationBarPage::IsOpening() && bar->IsPageOpening(UI::UIType::GameLevel);
                DrawGroup(isOnMap, true);
            },
        .OnNotReady = [](bool) { Messager::Dispatch(MessageCmd::GameLevelRefreshQuestError); },
    });
}

bool TaskHandler::CheckRewardUnlock(int item) {
    using Data::Unlock::UnlockState;
    if (Config::Items::IsCoins(item)) return true;
    if (Config::Items::IsBullet(item)) {
        auto& bullets = *Data::Bullet::BulletDataManager::Instance();
        return bullets.CheckBulletUnlockByType(bullets.OfItem(item));
    }
    return UI::CommonReward::CommonRewardDefine::IsCardItem(item) &&
           Data::DreamAlbum::DreamAlbumDataManager::Instance()->DreamAlbumUnlock() == UnlockState::Unlock;
}

// --- for the task store

void TaskHandler::TaskCountChange(TaskType type, int oldNum, int newNum) {
    if (type != TaskType::Daily) return;
    // Holds the step of this change alone and overwrites the one before: from 3 to 7 it becomes 4.
    Data::Play::Game::GameDataManager::Instance()->DailyQuestCount = newNum - oldNum;
    auto cmd = DataCmdFactory::PopCmd<DataCmd::DailyTaskCountChangeCmd>();
    cmd->Init(oldNum, newNum, Quest().DailyTaskGroup(), Quest().DailyTaskIndex());
    CmdManager::Instance()->AddCmd(cmd, false);
}

// The stored index must still be that of the finished task, as comparing it with the group's size
// decides whether the group's reward is marked too.
void TaskHandler::TaskDone(TaskType type) {
    if (type != TaskType::Daily) return;
    AnalyzeDataManager::Instance()->AddTotalDailyTask(1);
    Quest().HasOneDailyTaskReward() = true;
    if (Quest().DailyTaskIndex() == TaskCount()) Quest().HasAllDailyTaskReward() = true;
}

}  // namespace Handler

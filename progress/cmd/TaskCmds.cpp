/*
 * Moves the daily quest through its steps: a task is accepted, its count changes, its reward is
 * paid, and at last the reward of the whole group. The commands change the shared quest data and
 * copy what the map needs, since later commands may overwrite it before the views run. The reward
 * unlock decided on accepting is kept in the quest data, where the later steps read it. Missing
 * table rows are logged and leave the command without a view.
 */
#include "progress/cmd/TaskCmds.h"

#include "core/config/DailyTables.h"
#include "core/config/ItemTables.h"
#include "core/log/Log.h"
#include "core/message/Messager.h"
#include "engine/time/Clock.h"
#include "progress/currency/CurrencyDataManager.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/TaskHandler.h"
#include "progress/quest/DailyTaskDataManager.h"

using Data::Task::DailyTaskAdd;
using Data::Task::DailyTaskData;
using Data::Task::DailyTaskDataManager;
using Data::Task::TaskBankDataManager;
using Handler::CommonHandler;
using Message::MessageCmd;
using Message::Messager;
using Platform::Analyze::AnalyzeMgr;
using UI::CommonReward::RewardType;

namespace {

DailyTaskDataManager& Quest() { return *DailyTaskDataManager::Instance(); }

// None, after a log line, when the tables lack the task.
const Config::ConfDailyTask* FindTask(const char* command, int group, int index) {
    const auto* row = Config::ConfDailyTask::Get(group);
    // Index counts from 1 and needs both a task and a reward, so the shorter list is the limit:
    // with 5 tasks and 4 rewards, index 5 is refused. The row is tested first because the sizes
    // are read from it.
    bool isThere = row && index >= 1 && index <= static_cast<int>(std::min(row->Task.size(), row->Reward.size()));
    if (!isThere) Log::D::Error("[{0}] error index {1} of group {2}", command, index, group);
    return isThere ? row : nullptr;
}

}  // namespace

namespace Logic::Cmd::DataCmd {

void AcceptDailyTaskCmd::Init(int group, int index) {
    Group = group;
    Index = index;
}

void AcceptDailyTaskCmd::OnExecute() {
    LogicDone();
    const auto* group = FindTask("AcceptDailyTaskCmd", Group, Index);
    // Stays false until both the group and the task are found, so that either early return shows
    // nothing and changes no quest data.
    NeedView = false;
    if (!group) return;
    // Index 1 is the first entry, Task[0]; FindTask has already ruled out 0 and anything past the
    // end.
    int task = group->Task[static_cast<std::size_t>(Index) - 1];
    if (!Config::ConfTaskBank::Get(task)) return Log::D::Error("[AcceptDailyTaskCmd] error task {0} of group {1}", task, Group);
    NeedView = true;
    TaskBankDataManager::Instance()->AcceptTask(Data::Task::TaskType::Daily, task, Data::Task::TaskFinishType::None);
    IsDayFirst = Quest().DailyTaskDayFirst();
    // Asks for the reward as if it were unlocked, by passing true where the payout passes the
    // stored flag, and then checks whether that item really is.
    IsRewardUnlock = Handler::TaskHandler::CheckRewardUnlock(Quest().RewardOf(*group, Index, true, IsDayFirst).Id);
    // Kept in the quest data as well, because the payout uses this decision and does not check
    // again.
    Quest().IsDailyTaskRewardUnlock() = IsRewardUnlock;
    Quest().DailyTaskPlayCount() = 0;
    Quest().NeedAcceptDailyTask = false;
    Quest().DailyTaskDone() = false;
    AnalyzeMgr::SendQuestStart(Group, Index);
    // The group's start is reported only with its first task.
    if (Quest().DailyTaskIndex() == 1) AnalyzeMgr::SendQuestGroupStart(Group);
}

void DailyTaskCountChangeCmd::Init(int oldNum, int newNum, int group, int index) {
    OldNum = oldNum;
    NewNum = newNum;
    Group = group;
    Index = index;
}

void DailyTaskCountChangeCmd::OnExecute() {
    LogicDone();
    // An unchanged count is a finished command with nothing to show.
    NeedView = OldNum != NewNum;
    // The coins as they are at this change; by the time the view runs, other commands may have
    // added more.
    Coin = Data::Currency::CurrencyDataManager::Instance()->CoinNum();
    IsRewardUnlock = Quest().IsDailyTaskRewardUnlock();
    IsDayFirst = Quest().DailyTaskDayFirst();
}

void AcceptTaskRewardAndFinishCmd::OnExecute() {
    LogicDone();
    // Copied before anything moves on: the report and the view name the finished task by these,
    // whatever AddDailyIndex does to the quest's own index.
    GroupId = Quest().DailyTaskGroup();
    Index = Quest().DailyTaskIndex();
    const auto* group = FindTask("AcceptTaskRewardAndFinishCmd", GroupId, Index);
    NeedView = group;
    if (!group) return;
    // Must be chosen before the quest data changes below, as it depends on the index, the unlock
    // flag and the day's first group.
    auto item = Quest().RewardOf(*group, Index, Quest().IsDailyTaskRewardUnlock(), Quest().DailyTaskDayFirst());
    OneCommonReward = std::make_shared<UI::CommonReward::OneCommonReward>(RewardType::DailyQuest, item);
    CommonHandler::DoReward(*OneCommonReward, CommonHandler::SourceEnum::SourceGet, CommonHandler::TimingEnum::TimingDailyQuest);
    TaskBankDataManager::Instance()->FinishDailyTask();
    AnalyzeMgr::SendQuestEnd(GroupId, Index);
    Quest().FirstDailyTaskFinish() = true;
    Quest().AddDailyIndex();
    TaskBankDataManager::Instance()->GiveUpDailyTask();
}

void FinishAllDailyTaskCmd::Init(int group, int index) {
    Group = group;
    Index = index;
}

void FinishAllDailyTaskCmd::OnExecute() {
    LogicDone();
    const auto* group = Config::ConfDailyTask::Get(Group);
    // TotalReward names an item group by its Id and says by Count how often it is given. A missing
    // daily group and a missing item group both end up as null here.
    const auto* total = group ? Config::ConfItemGroup::Get(group->TotalReward.Id) : nullptr;
    NeedView = total;
    if (!total) return Log::D::Error("[FinishAllDailyTaskCmd] No total reward for group {0}", Group);
    int times = group->TotalReward.Count;
    // The count goes into the reward itself, so the payout and the view work with the same
    // amounts.
    ManyCommonReward = std::make_shared<UI::CommonReward::ManyCommonReward>(RewardType::DailyQuestTotal, total->Reward, times);
    IsRewardUnlock = Quest().IsDailyTaskRewardUnlock();
    CommonHandler::DoReward(*ManyCommonReward, CommonHandler::SourceEnum::SourceGet, CommonHandler::TimingEnum::TimingDailyQuest);
    // Cleared only once the whole group is paid. Tasks accepted or paid after this get their
    // reward chosen without the first-of-day flag.
    Quest().DailyTaskDayFirst() = false;
    AnalyzeMgr::SendQuestGroupEnd(Group);
}

}  // namespace Logic::Cmd::DataCmd

namespace Logic::Cmd::ViewCmd {

using namespace DataCmd;
using UI::CommonReward::RewardRef;

void TimedTaskViewCmd::OnViewUpdate() {
    timer_ += Engine::Clock::FrameTime();
    // Ends on the first frame at or past the limit, so it can run over by up to one frame.
    if (timer_ >= seconds_) Done();
}

void TimedTaskViewCmd::Clear() {
    ViewCmdBase::Clear();
    // Only the elapsed time goes back; seconds_ is kept, so a command reused from the pool waits
    // as long as before.
    timer_ = 0;
}

void AcceptDailyTaskViewCmd::OnViewExecute() {
    const auto& cmd = static_cast<const AcceptDailyTaskCmd&>(*Data);
    DailyTaskData task{cmd.Group, cmd.Index, cmd.IsRewardUnlock, cmd.IsDayFirst};
    // The quest step ends when the map calls DoneCall, not after a set time.
    Messager::Dispatch(MessageCmd::GameLevelAcceptDailyTask, task, DoneCall());
}

void DailyTaskCountChangeViewCmd::OnViewExecute() {
    const auto& cmd = static_cast<const DailyTaskCountChangeCmd&>(*Data);
    DailyTaskAdd change{cmd.OldNum, cmd.NewNum, cmd.Group, cmd.Index, cmd.Coin, cmd.IsDayFirst};
    // Carries no DoneCall, unlike the other three messages here, so the map cannot end this
    // command itself.
    Messager::Dispatch(MessageCmd::GameLevelAddDailyTask, change, cmd.IsRewardUnlock);
}

// The map hears of a task's reward and of a group's in one message, each in its own place.
void AcceptTaskRewardAndFinishViewCmd::OnViewExecute() {
    const auto& cmd = static_cast<const AcceptTaskRewardAndFinishCmd&>(*Data);
    DailyTaskData task{cmd.GroupId, cmd.Index, Quest().IsDailyTaskRewardUnlock()};
    Messager::Dispatch(MessageCmd::GameLevelFinishDailyTask, task, RewardRef(cmd.OneCommonReward), RewardRef(), DoneCall());
}

void FinishAllDailyTaskViewCmd::OnViewExecute() {
    const auto& cmd = static_cast<const FinishAllDailyTaskCmd&>(*Data);
    // Uses the unlock flag saved on execution, because accepting another task rewrites the one in
    // the quest data.
    DailyTaskData task{cmd.Group, cmd.Index, cmd.IsRewardUnlock};
    Messager::Dispatch(MessageCmd::GameLevelFinishDailyTask, task, RewardRef(), RewardRef(cmd.ManyCommonReward), DoneCall());
}

}  // namespace Logic::Cmd::ViewCmd

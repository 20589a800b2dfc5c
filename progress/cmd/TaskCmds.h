#pragma once

#include <memory>

#include "progress/cmd/CmdFactory.h"
#include "progress/reward/CommonReward.h"

// The steps of the daily quest. Groups and tasks are those of the quest's tables, tasks
// count from 1 on.

namespace Logic::Cmd::ViewCmd {

// Ends by itself when it has been shown for `seconds`.
class TimedTaskViewCmd : public ViewCmdBase {
public:
    explicit TimedTaskViewCmd(float seconds) : seconds_(seconds) {}
    void OnViewUpdate() override;
    void Clear() override;

private:
    float seconds_;
    float timer_ = 0;
};

class AcceptDailyTaskViewCmd : public TimedTaskViewCmd {
public:
    AcceptDailyTaskViewCmd() : TimedTaskViewCmd(1) {}
    void OnViewExecute() override;
};

class DailyTaskCountChangeViewCmd : public TimedTaskViewCmd {
public:
    DailyTaskCountChangeViewCmd() : TimedTaskViewCmd(1.3f) {}
    void OnViewExecute() override;
};

class AcceptTaskRewardAndFinishViewCmd : public ViewCmdBase {
public:
    void OnViewExecute() override;
};

class FinishAllDailyTaskViewCmd : public ViewCmdBase {
public:
    void OnViewExecute() override;
};

}  // namespace Logic::Cmd::ViewCmd

namespace Logic::Cmd::DataCmd {

using UI::CommonReward::ManyCommonReward;
using UI::CommonReward::OneCommonReward;

// The player gets a task.
class AcceptDailyTaskCmd : public DataCmdBase {
public:
    using View = ViewCmd::AcceptDailyTaskViewCmd;

    int Group = 0, Index = 0;
    bool IsRewardUnlock = false, IsDayFirst = false;

    void Init(int group, int index);
    void OnExecute() override;
};

// The task came closer to its target.
class DailyTaskCountChangeCmd : public DataCmdBase {
public:
    using View = ViewCmd::DailyTaskCountChangeViewCmd;

    int OldNum = 0, NewNum = 0, Group = 0, Index = 0, Coin = 0;
    bool IsRewardUnlock = false, IsDayFirst = false;

    void Init(int oldNum, int newNum, int group, int index);
    void OnExecute() override;
};

// The finished task is claimed.
class AcceptTaskRewardAndFinishCmd : public DataCmdBase {
public:
    using View = ViewCmd::AcceptTaskRewardAndFinishViewCmd;

    int GroupId = -1, Index = -1;
    std::shared_ptr<UI::CommonReward::OneCommonReward> OneCommonReward;

    void OnExecute() override;
    void Clear() override { OneCommonReward = nullptr; }
};

// ... and it was the last one of its group.
class FinishAllDailyTaskCmd : public DataCmdBase {
public:
    using View = ViewCmd::FinishAllDailyTaskViewCmd;

    int Group = 0, Index = 0;
    bool IsRewardUnlock = false;
    std::shared_ptr<UI::CommonReward::ManyCommonReward> ManyCommonReward;

    void Init(int group, int index);
    void OnExecute() override;
    void Clear() override { ManyCommonReward = nullptr; }
};

}  // namespace Logic::Cmd::DataCmd

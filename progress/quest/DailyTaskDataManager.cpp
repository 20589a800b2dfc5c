/*
 * Moves the saved daily quest from locked through the tutorial state to unlocked, and from group
 * to group. UpdateForLv lifts the lock on a win and has ResetDailyGroup hand out the first group
 * at task 1. Lookups go from the saved group number to its row, then by the index to a row of the
 * task bank.
 */
#include "progress/quest/DailyTaskDataManager.h"

#include <algorithm>

#include "core/config/CommonTable.h"
#include "core/config/DailyTables.h"
#include "core/config/ItemIds.h"
#include "engine/base/Random.h"
#include "platform/abtest/AbTestMgr.h"
#include "progress/record/AnalyzeDataManager.h"

namespace Data::Task {

using Config::ConfCommon;
using Config::ConfDailyTask;
using Config::ConfTaskBank;

namespace {

constexpr int FirstGroup = 20;   // until a task has been claimed
constexpr int UnlockedFor = 31;  // from this level on nobody waits for the tutorial

// Groups for players who start up to so many games a day.
struct Range {
    int most;
    std::vector<int> ConfCommon::*groups;
};
// Kept in ascending order, since the search takes the first range that fits: 10 games a day fall
// in the first, 11 in the second. The last limit holds for every int, so the search always finds a
// range.
constexpr Range Ranges[] = {
    {10, &ConfCommon::DailyTaskRange1},
    {20, &ConfCommon::DailyTaskRange2},
    {30, &ConfCommon::DailyTaskRange3},
    {40, &ConfCommon::DailyTaskRange4},
    {std::numeric_limits<int>::max(), &ConfCommon::DailyTaskRange5},
};

// Another one than the current, if ten draws bring one.
int DrawGroup(int current) {
    const auto* common = ConfCommon::Get(0);
    int games = Analyze::AnalyzeDataManager::Instance()->AverageCount();
    const Range& range = *std::ranges::find_if(Ranges, [=](const Range& range) { return games <= range.most; });
    if (!common || (common->*range.groups).empty()) return FirstGroup;
    const std::vector<int>& groups = common->*range.groups;
    // A list that holds nothing but the current group gives that group again after ten draws.
    int group = current;
    for (int draw = 0; draw < 10 && group == current; ++draw) {
        group = groups[static_cast<std::size_t>(Engine::RandomInt(0, static_cast<int>(groups.size())))];
    }
    return group;
}

}  // namespace

void DailyTaskDataManager::SetDailyTaskUnlockState(UnlockState state) {
    // Reads the old state, so it must come before the write. The later step from CanGuide to
    // Unlock does not report the experiment again.
    if (IsDailyTaskLock() && state != UnlockState::Lock) Platform::AbTest::AbTestMgr::StainDefaultExperimentByKey("QuestTest6");
    Saved().DailyTaskUnlock = state;
}

void DailyTaskDataManager::ResetDailyGroup() {
    Store::TaskData& saved = Saved();
    saved.DailyTaskGroup = saved.FirstDailyTaskFinish ? DrawGroup(saved.DailyTaskGroup) : FirstGroup;
    saved.DailyTaskIndex = 1;
    ++saved.DailyTaskGroupTotal;
    saved.DailyGroupPlayCount = 0;
    NeedAcceptDailyTask = true;
    saved.DailyTaskNeedCheck = true;
}

void DailyTaskDataManager::UpdateForLv(int levelId, int playDays) {
    const auto* common = ConfCommon::Get(0);
    // One call makes one step at most: a player who leaves the lock at level 40 gets CanGuide now
    // and Unlock with a later call.
    if (IsDailyTaskLock()) {
        if (!common || levelId < common->DailyTaskUnlock) return;
        SetDailyTaskUnlockState(UnlockState::CanGuide);
        // Only -1 is replaced: with playDays 5 it becomes 4.
        if (PlayDays() == -1) PlayDays() = playDays - 1;
        ResetDailyGroup();
    } else if (levelId >= UnlockedFor && IsDailyTaskCanGuide()) {
        SetDailyTaskUnlockState(UnlockState::Unlock);
    }
}

void DailyTaskDataManager::UpdateForGameStart(Play::Game::GameType type) {
    if (type != Play::Game::GameType::Main) return;
    ++Saved().DailyGroupPlayCount;
    ++Saved().DailyTaskPlayCount;
}

const ConfDailyTask* DailyTaskDataManager::GetGroupConfig() const { return ConfDailyTask::Get(DailyTaskGroup()); }

const ConfTaskBank* DailyTaskDataManager::GetCurDailyTaskConfig() const {
    const ConfDailyTask* group = GetGroupConfig();
    int index = DailyTaskIndex();
    if (!group || index < 1 || index > static_cast<int>(group->Task.size())) return nullptr;
    // Index 1 reads element 0; with three tasks, index 4 has been turned away above.
    return ConfTaskBank::Get(group->Task[static_cast<std::size_t>(index) - 1]);
}

bool DailyTaskDataManager::IsDailyTaskAllDone() const {
    const ConfDailyTask* group = GetGroupConfig();
    // A group without a row does not count as done.
    return group && DailyTaskIndex() > static_cast<int>(group->Task.size());
}

Config::ConfigIdCount DailyTaskDataManager::RewardOf(const ConfDailyTask& group, int index, bool hasAlbum, bool isDayFirst) {
    int count = static_cast<int>(group.Reward.size());
    // Comes before the table, so the pack replaces the last reward: of three, index 3 brings the
    // pack, 1 and 2 their usual rewards.
    if (hasAlbum && isDayFirst && index == count) return {Config::Items::CardPack, 1};
    return index >= 1 && index <= count ? group.Reward[static_cast<std::size_t>(index) - 1] : Config::ConfigIdCount();
}

}  // namespace Data::Task

#pragma once

#include <array>
#include <functional>

#include "core/config/ConfigIdCount.h"
#include "engine/scene/Node.h"
#include "progress/quest/DailyTaskDataManager.h"
#include "progress/reward/CommonReward.h"
#include "ui/framework/PageEvents.h"

namespace Config {
struct ConfDailyTask;
}

namespace UI {

class GameLevelUI;

namespace GameLevel {

// The daily quest above the level map: its task and how far it is, what the task brings, the
// others of the day with the chest behind them, and the time until new ones come. It shows
// changes one after another, as the commands of the quest play them.
class QuestBar {
public:
    explicit QuestBar(GameLevelUI& ui);

    void Listen(Core::PageEvents& events);
    void Prepare();         // locked, or not
    void Redraw();          // as the quest stands, without animation
    void ShowEnd();         // all tasks are done
    void ReloadProgress();  // another save took the place of this one
    void UpdateTime(bool force);

    // On the way into the game the reward waits for the bar itself.
    void SetWaitsForBar(bool waits) { waitsForBar_ = waits; }

private:
    using DailyTaskAdd = Data::Task::DailyTaskAdd;
    using DailyTaskData = Data::Task::DailyTaskData;
    using RewardRef = CommonReward::RewardRef;

    void Accept(DailyTaskData task, std::function<void()> done);
    void Add(DailyTaskAdd add, bool isRewardUnlock);
    void Finish(DailyTaskData task, RewardRef one, RewardRef many, std::function<void()> done);

    void Stand();  // in its place, without animation
    void ShowTask(const Config::ConfDailyTask& group, int index);
    void ShowReward(Config::ConfigIdCount reward);
    float SetProgress(int value, int target, int before, bool isAnimated);  // answers how long it takes
    void GiveOne(const CommonReward::OneCommonReward& reward, RewardRef shown, std::function<void()> done);
    void GiveMany(RewardRef reward, std::function<void()> done);

    GameLevelUI& ui_;
    std::array<Engine::Node*, 7> slots_, checks_;
    int shown_ = -1;               // progress, as drawn
    std::int64_t shownTime_ = -1;  // seconds
    bool waitsForBar_ = false;
};

}  // namespace GameLevel
}  // namespace UI

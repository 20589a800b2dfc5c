/*
 * Shows rewards one at a time, in order of arrival. ShowReward puts each one at the end of Line,
 * and ShowInTurn opens the page or tries again after a pause, until the page is free and the
 * reward is first.
 */
#include "progress/reward/ShowReward.h"

#include <memory>
#include <vector>

#include "core/delay/DelayViewManager.h"
#include "ui/framework/UIManager.h"

namespace UI::CommonReward {

namespace {

struct Waiting {
    FlyRewardData data;
    std::function<void()> shown;
};

// In the order in which they came. One whose delay was dropped with all others leaves the line by itself.
std::vector<std::weak_ptr<const Waiting>> Line;

void ShowInTurn(const std::shared_ptr<const Waiting>& reward) {
    constexpr float Pause = 0.1f;
    std::erase_if(Line, [](const auto& other) { return other.expired(); });
    auto* pages = UIManager::Instance();
    bool isTurn = !pages || !pages->CheckPageIsOpening(UIType::RewardFly);
    // Line can't be empty here: this reward is in it and the parameter keeps it alive.
    if (!isTurn || Line.front().lock() != reward) {
        Delay::DelayViewManager::Instance()->Delay(Pause, [reward] { ShowInTurn(reward); });
        return;
    }
    // Leaves before any call goes out, so a reward asked for inside one of them can be first.
    Line.erase(Line.begin());
    if (pages && pages->OpenPage(UIType::RewardFly, {reward->data, reward->shown})) return;
    if (reward->shown) reward->shown();
    if (reward->data.CallBack) reward->data.CallBack();
}

}  // namespace

void ShowReward(const FlyRewardData& data, const std::function<void()>& shown) {
    auto reward = std::make_shared<const Waiting>(Waiting{data, shown});
    Line.push_back(reward);
    ShowInTurn(reward);
}

}  // namespace UI::CommonReward

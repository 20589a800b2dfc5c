/*
 * Opens the reward page for one reward at a time: a request that meets the page already open tries
 * again after 0.1 seconds.
 */
#include "ui/home/ShowReward.h"

#include "core/delay/DelayViewManager.h"
#include "ui/framework/UIManager.h"

namespace UI::CommonReward {

void ShowReward(const FlyRewardData& data, const std::function<void()>& shown) {
    auto* pages = UIManager::Instance();
    if (pages && pages->CheckPageIsOpening(UIType::RewardFly)) {  // one after another
        constexpr float Pause = 0.1f;
        Delay::DelayViewManager::Instance()->Delay(Pause, [=] { ShowReward(data, shown); });
        return;
    }
    if (pages && pages->OpenPage(UIType::RewardFly, {data, shown})) return;
    // With no page to call them, both callbacks run here, shown first, so the caller's flow goes
    // on.
    if (shown) shown();
    if (data.CallBack) data.CallBack();
}

}  // namespace UI::CommonReward

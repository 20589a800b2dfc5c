#include "ui/home/ShowReward.h"

#include "ui/framework/UIManager.h"

namespace UI::CommonReward {

void ShowReward(const FlyRewardData& data, const std::function<void()>& shown) {
    auto* pages = UIManager::Instance();
    if (pages && pages->OpenPage(UIType::RewardFly, {data, shown})) return;
    if (shown) shown();
    if (data.CallBack) data.CallBack();
}

}  // namespace UI::CommonReward

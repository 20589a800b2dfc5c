#pragma once

#include "progress/reward/CommonReward.h"

namespace UI::CommonReward {

// Opens the page that shows a reward, after the one that is being shown; `shown` is called as it comes
// in. When it can't open, both calls come at once: whoever waits for the end of a reward must not wait
// for ever.
void ShowReward(const FlyRewardData& data, const std::function<void()>& shown = {});

}  // namespace UI::CommonReward

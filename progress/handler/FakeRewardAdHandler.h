#pragma once

#include <functional>

#include "analytics/AnalyzeMgr.h"

namespace Handler {

enum class FakeAdState { None, Success, NoNetWork, NotReady };

// A page of our own in place of a rewarded ad that is not there: two of them take
// turns. Closing it counts as having watched.
class FakeRewardAdHandler {
public:
    static FakeAdState PlayFakeReward(std::function<void()> onSuccess,
                                      Platform::Analyze::BtnClick::SourceEnum source = {});  // the button that asked for it
};

}  // namespace Handler

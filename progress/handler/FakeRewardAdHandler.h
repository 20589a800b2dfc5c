#pragma once

#include <functional>

namespace Handler {

enum class FakeAdState { None, Success, NoNetWork, NotReady };

// A page of our own in place of an ad that is not there.
class FakeRewardAdHandler {
public:
    // Closing the page counts as having watched it.
    static FakeAdState PlayFakeReward(const std::function<void()>& /*onSuccess*/) { return FakeAdState::NoNetWork; }
};

}  // namespace Handler

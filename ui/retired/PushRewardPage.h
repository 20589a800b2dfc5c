#pragma once

#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace UI {

class PushRewardUI;

namespace PushReward {

enum class PushRewardType { None, AddMove };

// Thanks for coming by a notification. Opened with the kind of present, how many, and what to call
// when it was taken.
class PushRewardPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void Claim();

    PushRewardUI* ui_ = nullptr;
    Core::PageEvents events_;
    int item_ = 0, count_ = 0;
    Action claimed_;
};

}  // namespace PushReward
}  // namespace UI

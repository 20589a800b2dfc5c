#pragma once

#include <string>

#include "ui/framework/GamePage.h"

namespace UI {

// Says what notifications are good for before the phone asks. Opened with the place that asks, what to do
// after a yes and after a no, and whether the phone's system must know the question.
class PushPermissionPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;

private:
    void Answer(bool isWanted);

    std::string position_;
    Action okCallback_, quitCallback_;
    bool checkSdkLimit_ = false;
};

}  // namespace UI

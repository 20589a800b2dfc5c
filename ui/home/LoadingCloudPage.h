#pragma once

#include "ui/framework/GamePage.h"

namespace UI {

class LoadingCloudUI;

namespace Loading {

// Clouds close over one screen and part again over the next. Opened with whether they
// show a tip. The screens change as soon as they cover everything. The page closes by
// itself, after CloseLoadCloud and never before its clip has ended.
class LoadingCloudPage : public GamePage {
public:
    static constexpr float CoverTime = 2 / 3.0f;  // seconds from the opening until nothing else is seen

protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override;

private:
    Engine::Routine Appear();
    void ShowTip(bool isWanted);
    void ClosePage();

    LoadingCloudUI* ui_ = nullptr;
    Engine::RoutineHandle appearing_;  // runs as long as the clip
    bool canClose_ = false;            // the new screen is there
};

}  // namespace Loading
}  // namespace UI

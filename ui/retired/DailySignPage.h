#pragma once

#include <array>

#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace UI {

class DailySignUI;

namespace Other {
class DailyPanel;
}

namespace DailySign {

// The daily sign-in: the seven days, and the level of today or the time until the next one.
// Opened with what its button and its way out do besides. It does not close by itself.
class DailySignPage : public GamePage {
public:
    void OnUpdate() override;
    void ShowAddMove();  // the moves that the player brings along

protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }
    void Clear() override;

private:
    void SetBtnState(bool canSign);
    void ShowTime();
    void OnPlayBtn();
    void OnClickClose();

    DailySignUI* ui_ = nullptr;
    Core::PageEvents events_;
    std::array<Other::DailyPanel*, 7> daily_{};
    Action callback_, quitCallback_;
    bool canSign_ = false, isAnswered_ = false;
    int shownMinutes_ = -1;  // until the next day
};

}  // namespace DailySign
}  // namespace UI

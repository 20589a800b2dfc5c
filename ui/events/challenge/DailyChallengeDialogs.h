#pragma once

#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace UI {

class DailyChallengeEnterUI;
class DailyChallengeVictoryUI;

namespace DailyChallenge {

// Invites to today, or else the latest day that was not won, which costs no advertisement this way. Opened with
// what to call when the player follows, and when he does not.
class DailyChallengeEnterPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void OnClickPlayBtn();
    void OnClickCloseBtn();

    DailyChallengeEnterUI* ui_ = nullptr;
    Core::PageEvents events_;
    Action enterLevelCallBack_, quitCallBack_;
    bool isAnswered_ = false;
};

// A challenge was won: its coins fly to the others, and the big one goes along to the
// calendar. Opened with the coins.
class DailyChallengeVictoryPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void Clear() override;
    void AddEvent() override;
    void RemoveEvent() override;

private:
    void OnBtnNextClicked();
    Engine::Routine LeaveAfter(float flight);

    DailyChallengeVictoryUI* ui_ = nullptr;
    Core::PageEvents events_;
    int coinNum_ = 0;
    bool hasQuit_ = false;
};

}  // namespace DailyChallenge
}  // namespace UI

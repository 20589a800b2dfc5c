#pragma once

#include <functional>
#include <memory>

#include "analytics/AnalyzeMgr.h"
#include "progress/reward/CommonReward.h"

namespace Handler {

// What the player does around the race: opens a turn, looks at it, takes its prize.
class UnicornRaceHandler {
public:
    using TimingEnum = Platform::Analyze::DlgShow::TimingEnum;
    using RewardRef = std::shared_ptr<UI::CommonReward::ManyCommonReward>;

    static void UpdateRobotProgress();  // brings the opponents up to now
    static void UpdateRobot();          // the same, until the event is over

    static bool CheckActivityOpen();  // opens the turn that waits for it; false when none does, or the event is over
    static bool PrepareForLevel();    // the dialog before a level has something to say of it
    static bool OpenMainWindow(TimingEnum timing, std::function<void()> closeCall = {}, RewardRef reward = {});
    static void CloseMainWindow();
    static bool TakePrize(TimingEnum timing, std::function<void()> closeCall = {});  // of a finished turn, on the race's page
    static void AiFinishDash(int index);                                             // an opponent's arrival was shown
    static void SetFlagCanFly();

    // A turn is over: the player's place is paid. With canOpen the next may begin.
    static void FinishTurn(int raceId, int rank, bool canOpen);
    // The prize of the player's place, to be shown: the same that is paid. None for places that have none.
    static RewardRef GetManyReward();
    static int GetRewardGroup(int raceId, int place);  // 0: none

    static void CloseActivity();      // the event's time is over: closes it and shows how it ended
    static bool CloseActivityData();  // ... closes it; false while it still runs

    static bool CheckAllResIsExist();  // all that it shows has been downloaded
};

}  // namespace Handler

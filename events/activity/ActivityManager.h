#pragma once

#include <vector>

#include "core/utils/Singleton.h"
#include "events/activity/ActivityDataManager.h"

namespace Logic::Activity {

// The calendar at work: opens and closes every timed event. Two queues hold the windows
// that wait for their start and the events that wait for their end; what a step means for
// a kind is decided by its case (ActivityBase).
//
//   WaitOpen        a window was found
//   WaitGuideStart  its start has come; waits for the start pop-up or a rule of the event
//   Opening         runs
//   WaitGuideEnd    its time is over; waits for the player or a rule of the event
//   End             over; the next window of the kind is looked for
class ActivityManager : public Utils::Singleton<ActivityManager> {
public:
    using ActivityType = Data::Activity::ActivityType;
    using OneActivityData = Data::Activity::OneActivityData;

    void Init();
    void Release();

    void StartAfterAllInit();                // every manager is there: running events go on, the next ones are queued
    void CheckActivity(ActivityType);        // looks for the next window of the kind; one that is due opens now
    void NextState(OneActivityData& event);  // one step along the list above. An event that ends is gone afterwards
    void NextStateFrom(ActivityType type, Data::Activity::ActivityState state);  // if the event of that kind waits there

    bool IsUpToDate() const;            // all that was to begin by now has begun: a round does so within two seconds
    void SetCheckTimer(float seconds);  // until it looks at its queues again

    // The clock has jumped: looks again at everything that waits for a time.
    void ReCheckWaitOpen();
    void ReCheckWaitEnd();
    std::vector<ActivityType> ReCheckWaitStart();  // the kinds whose start pop-up is out of date

private:
    void OnUpdate();
    void OnCrossDay(int days);
    void CheckWaitOpen();
    void CheckWaitEnd();
    void CheckWaitForPlayer();
    void OpenActivity(OneActivityData& event);
    void QueueNextWindow(ActivityType type);

    bool hasInit_ = false;
    float untilPlayerCheck_ = 0;  // seconds
};

}  // namespace Logic::Activity

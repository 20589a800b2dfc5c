#pragma once

#include <vector>

#include "core/store/records/OneActivityData.h"

namespace Data::Activity {

using ActivityRef = Pool::Ref<OneActivityData>;

// Events that wait for one of their times, the earliest first. It reads the clock only
// when a countdown has run out; the nearer the first one is, the shorter the countdown.
// A kind stands in it once at most: a newer window takes the place of the older.
class WaitQueue {
public:
    explicit WaitQueue(std::int64_t OneActivityData::*time) : time_(time) {}

    void Enqueue(ActivityRef event);
    void Remove(const OneActivityData& event);
    std::vector<ActivityRef> TakeAll();
    const std::vector<ActivityRef>& Events() const { return events_; }

    bool HasDue() const;  // the time of one has come

    // Once a frame: the first event whose time is over, or none.
    ActivityRef Poll(float frameTime);
    void SetTimer(float seconds) { timer_ = seconds; }  // until it reads the clock again

private:
    void WaitFor(std::int64_t secondsLeft);

    std::int64_t OneActivityData::*time_;
    std::vector<ActivityRef> events_;
    float timer_ = 0;
    int timerLevel_ = 1;  // the length of the last countdown, as a row of the table in the source
};

}  // namespace Data::Activity

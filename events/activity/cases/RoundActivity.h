#pragma once

#include "events/activity/ActivityBase.h"

namespace Logic::Activity::Case {

// An event that comes in rounds, each a row of the calendar (ConfNormalCDActivity). It
// begins with a pop-up. After its end the player can still look at it for a while.
class RoundActivity : public ActivityBase {
public:
    ActivityRef FindWait() final;
    void CheckStartGuide(OneActivityData&) final { OfferStart(); }
    void CheckEndGuide(OneActivityData& event, bool init) final;
    void CheckLeave(OneActivityData& event) final;

protected:
    explicit RoundActivity(ActivityType type) : type_(type) {}
    void OfferStart() const;
    // Once more, as long as an event that runs was not answered.
    void RemindOfStart(OneActivityData& event, bool isAnswered) const;
    static int Theme(const OneActivityData& event);  // of its round; 0, after a log line, when the calendar lost it

    virtual void Stop() = 0;                          // its time is over
    virtual bool OwesPrize() const { return false; }  // it stays on the map until the player has taken it
    virtual void Leave() = 0;  // it disappears from the map. Whatever is still to be said of it must be said here:
                               // the next round may begin before anything else happens

private:
    void LeaveMap(OneActivityData& event);

    ActivityType type_;
};

}  // namespace Logic::Activity::Case

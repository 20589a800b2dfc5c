#pragma once

#include "events/activity/ActivityBase.h"
#include "guide/GuideManager.h"
#include "ui/framework/UIType.h"

namespace Logic::Activity::Case {

// An event that comes in rounds, each a row of the calendar (ConfNormalCDActivity). It
// begins with a pop-up. After its end the player can still look at it for a while.
class RoundActivity : public ActivityBase {
public:
    ActivityRef FindWait() final;
    void CheckStartGuide(OneActivityData& event) final { OfferStart(event); }
    void CheckEndGuide(OneActivityData& event, bool init) final;
    void CheckLeave(OneActivityData& event) final;

protected:
    using PopUp = void (Guide::GuideManager::*)(OneActivityData&);

    // A round whose dialog or page lies open ends when that is closed: the next one must not begin under the player's hands.
    RoundActivity(ActivityType type, PopUp startPopUp, UI::Core::UIType dialog, UI::Core::UIType page)
        : type_(type), startPopUp_(startPopUp), pages_{dialog, page} {}
    void OfferStart(OneActivityData& event) const;
    // Once more, as long as an event that runs was not answered.
    void RemindOfStart(OneActivityData& event, bool isAnswered) const;
    static int Theme(const OneActivityData& event);  // of its round; 0, after a log line, when the calendar lost it

    virtual void Stop() = 0;   // its time is over
    virtual void Leave() = 0;  // it disappears from the map. Whatever is still to be said of it must be said here:
                               // the next round may begin before anything else happens

private:
    void LeaveMap(OneActivityData& event);

    ActivityType type_;
    PopUp startPopUp_;
    UI::Core::UIType pages_[2];
};

}  // namespace Logic::Activity::Case

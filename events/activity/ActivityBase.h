#pragma once

#include "engine/time/DateTime.h"
#include "events/activity/ActivityDataManager.h"

namespace Logic::Activity {

using Data::Activity::ActivityRef;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::Activity::OneActivityData;

// What is particular to one kind of event: where its next window lies, what its start
// and its end change, and for whom they wait. The scheduler is the only caller. Cases
// keep nothing themselves; all that they know lies in the records and the data managers.
//
// How an event ends:
//   its time is over        -> WaitGuideEnd: CheckEndGuide; then CheckLeave every second, and at each start of the game
//   the player has seen it  -> its handler's CloseActivity; or CheckLeave finds that nobody will come any more
//   NextState               -> End: RemoveRecords, QuitActivity, and the next window is looked for
// Forget comes in place of all that when it was over before it was opened, and before it when only the clock says so.
class ActivityBase {
public:
    virtual ~ActivityBase() = default;

    virtual void AddListener() {}                      // adds records that the kind saves by itself to the live table
    virtual ActivityRef FindWait() = 0;                // the next window, or none
    void EnterActivity(OneActivityData&);              // it starts, or goes on after a start of the game
    virtual void QuitActivity(OneActivityData&);       // it has ended
    virtual void CheckStartGuide(OneActivityData&) {}  // it waits to be opened
    virtual void CheckEndGuide(OneActivityData&, bool /*init*/) {}  // its time is over; init: it was so at the start of the game
    virtual void CheckLeave(OneActivityData&) {}   // ... and the player has not looked at it yet: it may leave by itself
    virtual void Forget() {}                       // the player has not had it yet
    virtual bool CanOpen() const { return true; }  // false: the kind is retired, what is left of it ends

    void ActivityStartCallBack(OneActivityData&);
    void ActivityEndCallBack(OneActivityData&);

protected:
    // isFirst: it has only now begun. False when the event can't be shown; then nobody is told of it.
    virtual bool Enter(OneActivityData&, bool /*isFirst*/) { return true; }
    virtual void RemoveRecords(OneActivityData&);
};

// What windows of all kinds are made with.
struct WindowSearch {
    static bool IsUnlocked(ActivityType type);
    static bool IsFree(ActivityType type);  // no event of the kind is under way
    static ActivityRef Make(ActivityType type, std::int64_t start, std::int64_t end, int id, int tableId);
    // For kinds whose windows follow from the date alone. None while the kind is locked or under way,
    // and when this one was played already.
    static ActivityRef Compute(ActivityType type, Engine::DateTime start, std::int64_t seconds);
};

}  // namespace Logic::Activity

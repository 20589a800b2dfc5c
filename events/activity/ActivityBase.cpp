/*
 * Takes an event through its start and end, and builds the windows in which events run.
 * EnterActivity saves the record on the first entry, calls the kind's Enter and announces the
 * start if that returns true. ActivityEndCallBack marks the end, drops the records, calls
 * QuitActivity and lets the manager check the kind again. WindowSearch only makes records in the
 * state WaitOpen; it stores none.
 */
#include "events/activity/ActivityBase.h"

#include "core/message/Messager.h"
#include "engine/time/Clock.h"
#include "events/activity/ActivityManager.h"

namespace Logic::Activity {

using Data::Activity::ActivityDataManager;
using Message::MessageCmd;
using Message::Messager;

void ActivityBase::EnterActivity(OneActivityData& event) {
    auto& events = *ActivityDataManager::Instance();
    // The saved record tells a first start from going on after a restart, so it is looked up
    // before it is stored.
    bool isFirst = !events.GetSimpleActivity(event.Type);
    if (isFirst) events.SetSimpleActivity(event.Type, event);
    if (Enter(event, isFirst)) Messager::Dispatch(MessageCmd::ActivityStart, event.Type);
}

void ActivityBase::QuitActivity(OneActivityData& event) { Messager::Dispatch(MessageCmd::ActivityEnd, event.Type); }

void ActivityBase::ActivityStartCallBack(OneActivityData& event) {
    EnterActivity(event);
    ActivityDataManager::Instance()->SetActivityLastDay(event.Type, Engine::Clock::Now().DaysSince1970());
}

void ActivityBase::ActivityEndCallBack(OneActivityData& event) {
    event.State = ActivityState::End;
    // The records go before CheckActivity runs: while one is saved, IsFree is false and Compute
    // finds no window.
    RemoveRecords(event);
    QuitActivity(event);
    ActivityManager::Instance()->CheckActivity(event.Type);
}

void ActivityBase::RemoveRecords(OneActivityData& event) {
    auto& events = *ActivityDataManager::Instance();
    events.DeleteActivity(event);
    events.RemoveSimpleActivity(event.Type);
}

bool WindowSearch::IsUnlocked(ActivityType type) {
    return ActivityDataManager::Instance()->GetActivityUnlock(type) != Data::Unlock::UnlockState::Lock;
}

bool WindowSearch::IsFree(ActivityType type) { return !ActivityDataManager::Instance()->GetSimpleActivity(type); }

ActivityRef WindowSearch::Make(ActivityType type, std::int64_t start, std::int64_t end, int id, int tableId) {
    auto window = Pool::Make<OneActivityData>();
    window->State = ActivityState::WaitOpen;
    window->Type = type;
    window->StartTime = start;
    window->EndTime = end;
    window->Id = id;
    window->TableId = tableId;
    return window;
}

ActivityRef WindowSearch::Compute(ActivityType type, Engine::DateTime start, std::int64_t seconds) {
    constexpr int Computed = -100;  // in place of a row of the calendar
    if (!IsUnlocked(type) || !IsFree(type)) return nullptr;
    // A round is known by the day it starts, so a window starting on a remembered day is not
    // offered again.
    if (ActivityDataManager::Instance()->IsRoundPlayed(type, start.DaysSince1970())) return nullptr;
    return Make(type, start.SecondsSince1970(), start.SecondsSince1970() + seconds, 0, Computed);
}

}  // namespace Logic::Activity

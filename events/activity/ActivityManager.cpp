#include "events/activity/ActivityManager.h"

#include "core/config/EventTables.h"
#include "core/message/Messager.h"
#include "engine/time/Clock.h"
#include "events/activity/ActivityBase.h"
#include "events/activity/ActivityDefine.h"
#include "events/activity/EventTimes.h"
#include "progress/handler/CommonHandler.h"

namespace Logic::Activity {

using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityDefine;
using Message::MessageCmd;
using Message::Messager;

namespace {

ActivityDataManager& Events() { return *ActivityDataManager::Instance(); }

// Calls a function with every kind and its case.
template <class Do>
void ForEachCase(Do act) {
    for (int type = 0; type < static_cast<int>(ActivityType::Length); ++type) {
        act(static_cast<ActivityType>(type), *ActivityDefine::GetActivityMode(static_cast<ActivityType>(type)));
    }
}

// The round that an event was made from is still in the calendar.
bool IsDataValid(const OneActivityData& event) { return event.TableId < 1 || RoundOf(event); }

// Who travels west gets a clock that may stand before the start of what runs already.
bool IsInWindow(const OneActivityData& event, std::int64_t clockBack = 0) {
    std::int64_t now = Now();
    return event.StartTime <= now + clockBack && now <= event.EndTime;
}

// Those that wait for their start pop-up, and can no longer be joined.
std::vector<ActivityType> OutdatedStarts() {
    std::vector<ActivityType> outdated;
    for (const auto& [type, rounds] : Events().AllActivityData()) {
        for (const auto& [id, event] : rounds) {
            if (event->State != ActivityState::WaitGuideStart) continue;
            const auto* round = RoundOf(*event);
            if (!IsInWindow(*event) || (round && ToSeconds(round->DeadLine) < Now())) outdated.push_back(type);
        }
    }
    return outdated;
}

// As if it had never begun: nobody has seen it yet.
void Forget(ActivityType type) {
    Events().DeleteActivity(type);
    Events().RemoveSimpleActivity(type);
    if (ActivityBase* mode = ActivityDefine::GetActivityMode(type)) mode->Forget();
}

}  // namespace

void ActivityManager::Init() {
    Messager::Add(MessageCmd::OnUpdate, this, &ActivityManager::OnUpdate);
    Messager::Add(MessageCmd::OnCrossDay, this, &ActivityManager::OnCrossDay);
}

void ActivityManager::Release() {
    Messager::Remove(MessageCmd::OnUpdate, this, &ActivityManager::OnUpdate);
    Messager::Remove(MessageCmd::OnCrossDay, this, &ActivityManager::OnCrossDay);
}

void ActivityManager::OnUpdate() {
    if (!hasInit_) return;
    CheckWaitEnd();
    CheckWaitOpen();
    CheckWaitForPlayer();
}

// Some windows follow from the date, and those of offers are known a day ahead only.
void ActivityManager::OnCrossDay(int /*days*/) {
    if (!hasInit_) return;
    ReCheckWaitOpen();
    SetCheckTimer(0);  // the countdowns stand still while a computer sleeps
}

bool ActivityManager::IsUpToDate() const { return !Events().WaitOpen.HasDue(); }

void ActivityManager::SetCheckTimer(float seconds) {
    Events().WaitOpen.SetTimer(seconds);
    Events().WaitEnd.SetTimer(seconds);
    untilPlayerCheck_ = seconds;
}

// --- a start of the game

void ActivityManager::StartAfterAllInit() {
    ForEachCase([](ActivityType, ActivityBase& mode) { mode.AddListener(); });

    std::vector<ActivityRef> starting, running, closing;
    for (const auto& [type, rounds] : Events().AllActivityData()) {
        ActivityBase* mode = ActivityDefine::GetActivityMode(type);
        for (const auto& [id, event] : rounds) {
            if (mode && !mode->CanOpen()) event->State = ActivityState::WaitGuideEnd;
            if (event->State == ActivityState::Opening) running.push_back(event);
            else if (event->State == ActivityState::WaitGuideEnd) closing.push_back(event);
            else starting.push_back(event);
        }
    }

    for (const ActivityRef& event : running) Events().WaitEnd.Enqueue(event);
    for (const ActivityRef& event : starting) {
        ActivityBase* mode = ActivityDefine::GetActivityMode(event->Type);
        if (mode && event->State == ActivityState::WaitGuideStart && IsInWindow(*event) && IsDataValid(*event)) {
            mode->EnterActivity(*event);
            mode->CheckStartGuide(*event);
        } else {
            Forget(event->Type);
        }
    }
    for (const ActivityRef& event : closing) {
        ActivityBase& mode = *ActivityDefine::GetActivityMode(event->Type);
        mode.CanOpen() ? mode.CheckEndGuide(*event, true) : NextState(*event);
    }
    for (const ActivityRef& event : running) ActivityDefine::GetActivityMode(event->Type)->EnterActivity(*event);
    ForEachCase([this](ActivityType type, ActivityBase&) { QueueNextWindow(type); });
    hasInit_ = true;
}

// --- the queues

void ActivityManager::QueueNextWindow(ActivityType type) {
    ActivityBase* mode = ActivityDefine::GetActivityMode(type);
    if (ActivityRef window = mode ? mode->FindWait() : nullptr) Events().WaitOpen.Enqueue(window);
}

void ActivityManager::CheckActivity(ActivityType type) {
    QueueNextWindow(type);
    CheckWaitOpen();
}

void ActivityManager::CheckWaitEnd() {
    if (ActivityRef event = Events().WaitEnd.Poll(Engine::Clock::FrameTime())) NextState(*event);
}

void ActivityManager::CheckWaitOpen() {
    ActivityRef event = Events().WaitOpen.Poll(Engine::Clock::FrameTime());
    if (!event) return;
    if (IsInWindow(*event)) return OpenActivity(*event);
    Events().WaitOpen.Remove(*event);  // the whole window was slept through
    QueueNextWindow(event->Type);
}

// Start pop-ups and results may wait for days in a game that is left open. What is out of date then goes as it does
// after a jump of the clock.
void ActivityManager::CheckWaitForPlayer() {
    constexpr float Pause = 1;
    untilPlayerCheck_ -= Engine::Clock::FrameTime();
    if (untilPlayerCheck_ > 0) return;
    untilPlayerCheck_ = Pause;
    if (!OutdatedStarts().empty()) Handler::CommonHandler::DoChangeTime();
    ForEachCase([](ActivityType type, ActivityBase& mode) {
        if (Events().IsState(type, ActivityState::WaitGuideEnd)) mode.CheckLeave(*Events().GetSimpleActivity(type));
    });
}

void ActivityManager::OpenActivity(OneActivityData& window) {
    ActivityRef event = &window;
    ActivityBase& mode = *ActivityDefine::GetActivityMode(event->Type);
    event->State = ActivityState::WaitGuideStart;
    Events().WaitOpen.Remove(*event);
    Events().OpenActivity(*event);
    mode.ActivityStartCallBack(*event);
    mode.CheckStartGuide(*event);
}

void ActivityManager::NextState(OneActivityData& record) {
    ActivityRef event = &record;  // an end takes it out of every list
    ActivityBase* mode = ActivityDefine::GetActivityMode(event->Type);
    if (!mode) return;
    switch (event->State) {
        case ActivityState::WaitOpen: OpenActivity(*event); break;
        case ActivityState::WaitGuideStart:
            event->State = ActivityState::Opening;
            Events().RememberRound(*event);
            Events().WaitEnd.Enqueue(event);
            break;
        case ActivityState::Opening:
            event->State = ActivityState::WaitGuideEnd;
            Events().WaitEnd.Remove(*event);
            mode->CheckEndGuide(*event, false);
            break;
        case ActivityState::WaitGuideEnd: mode->ActivityEndCallBack(*event); break;
        default: break;
    }
}

void ActivityManager::NextStateFrom(ActivityType type, ActivityState state) {
    if (Events().IsState(type, state)) NextState(*Events().GetSimpleActivity(type));
}

// --- a jump of the clock

void ActivityManager::ReCheckWaitOpen() {
    ForEachCase([this](ActivityType type, ActivityBase&) { QueueNextWindow(type); });
    Events().WaitOpen.SetTimer(0);
}

void ActivityManager::ReCheckWaitEnd() {
    constexpr std::int64_t Day = 24 * 60 * 60;
    for (const ActivityRef& event : Events().WaitEnd.TakeAll()) {
        if (IsInWindow(*event, Day) && IsDataValid(*event)) {
            Events().WaitEnd.Enqueue(event);
            continue;
        }
        if (Now() < event->StartTime) {  // it comes back with the right clock
            Events().ForgetRound(*event);
            ActivityDefine::GetActivityMode(event->Type)->Forget();
        }
        NextState(*event);
    }
    SetCheckTimer(0);
}

std::vector<ActivityType> ActivityManager::ReCheckWaitStart() {
    std::vector<ActivityType> outdated = OutdatedStarts();
    for (ActivityType type : outdated) Forget(type);
    for (ActivityType type : outdated) QueueNextWindow(type);
    SetCheckTimer(0);
    return outdated;
}

}  // namespace Logic::Activity

#pragma once

#include "core/config/AllTables.h"
#include "events/activity/ActivityManager.h"
#include "tests/progress/ProgressTest.h"

// A player whose events are run by the scheduler, on a clock that the test moves. There
// are no pop-ups: the test answers them with Open.
class EventTest : public ProgressTest {
protected:
    using ActivityType = Data::Activity::ActivityType;
    using ActivityState = Data::Activity::ActivityState;
    using OneActivityData = Data::Activity::OneActivityData;

    static constexpr auto None = ActivityState::None, WaitOpen = ActivityState::WaitOpen,
                          WaitGuideStart = ActivityState::WaitGuideStart, Opening = ActivityState::Opening,
                          WaitGuideEnd = ActivityState::WaitGuideEnd, End = ActivityState::End;

    ~EventTest() override { Logic::Activity::ActivityManager::Destroy(); }

    // The game starts: what was saved goes on.
    static void StartGame();
    static void SaveAndRestart();

    static void SetTime(Engine::DateTime time) { Engine::Clock::SetNow(time); }
    // Time goes by while the game runs: the scheduler looks at its queues until nothing changes any more.
    static void PassDays(double days);
    static void LeaveOpen(double days);         // the same, but frame after frame: no clock jumps
    static void JumpTo(Engine::DateTime time);  // the device's clock is changed while the game is in the background

    static void Unlock(ActivityType type);
    static OneActivityData* Event(ActivityType type);
    static ActivityState State(ActivityType type);  // None: there is no such event
    static void Open(ActivityType type);            // its start pop-up was shown

    // A round of the calendar, from a day of May 2026 to another.
    static Config::ConfNormalCDActivity& AddRound(int id, ActivityType type, int firstDay, int lastDay);
    static std::string Date(int dayOfMay);
};

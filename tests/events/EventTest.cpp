/*
 * Drives the event scheduler for tests by moving the clock and sending update messages by hand.
 * StartGame creates the managers and lets them settle. SaveAndRestart writes the store, destroys
 * the manager and goes through StartGame again, so a test sees what the saved data brings back.
 * Calendar rows must be added before StartGame, which creates the activity data after them.
 */
#include "tests/events/EventTest.h"

#include "core/message/Messager.h"
#include "core/store/StoreManager.h"
#include "progress/days/EnvDataManager.h"
#include "progress/handler/CommonHandler.h"

using Data::Activity::ActivityDataManager;
using Engine::Clock;
using Engine::DateTime;
using Logic::Activity::ActivityManager;

void EventTest::StartGame() {
    Data::EnvDataManager::Instance()->InitCrossDay();
    ActivityDataManager::Create();  // the test may have written the calendar only now
    ActivityManager::Create();
    ActivityManager::Instance()->StartAfterAllInit();
    ActivityManager::Instance()->ReCheckWaitEnd();
    // Zero days leave the clock alone but still run the update rounds, so that states already due
    // are reached before the test goes on.
    PassDays(0);
}

void EventTest::SaveAndRestart() {
    Store::StoreManager::Instance()->Save();
    ActivityManager::Destroy();
    Restart();
    StartGame();
}

void EventTest::PassDays(double days) {
    constexpr int MostSteps = 8;  // an event that ends, the next one that begins, of each kind that may do so at once
    Clock::SetNow(Clock::Now().AddSeconds(days * 24 * 60 * 60));
    Data::EnvDataManager::Instance()->CheckCrossDay();
    for (int i = 0; i < MostSteps; ++i) {
        // The clock stands still during these rounds, so the timer is set to zero by hand before
        // each one.
        ActivityManager::Instance()->SetCheckTimer(0);
        Message::Messager::Dispatch(Message::MessageCmd::OnUpdate);
    }
}

void EventTest::LeaveOpen(double days) {
    constexpr float Frame = 10 * 60;
    // A frame is 600 seconds, so one day takes 144 updates. The end is fixed before the first
    // step.
    for (DateTime end = Clock::Now().AddSeconds(days * 24 * 60 * 60); Clock::Now() < end;) {
        Clock::Step(Frame);
        Message::Messager::Dispatch(Message::MessageCmd::OnUpdate);
    }
}

void EventTest::JumpTo(DateTime time) {
    Clock::SetNow(time);
    Handler::CommonHandler::DoChangeTime();
    PassDays(0);
}

void EventTest::Unlock(ActivityType type) {
    ActivityDataManager::Instance()->SetActivityUnlock(type, Data::Unlock::UnlockState::CanGuide);
    // Fixtures unlock before StartGame has created the manager; then only the unlock state is
    // written.
    if (auto* events = ActivityManager::Instance()) events->CheckActivity(type);
}

EventTest::OneActivityData* EventTest::Event(ActivityType type) {
    return ActivityDataManager::Instance()->GetSimpleActivity(type);
}

EventTest::ActivityState EventTest::State(ActivityType type) { return Event(type) ? Event(type)->State : ActivityState::None; }

void EventTest::Open(ActivityType type) {
    // The dereference below relies on this check: a missing event has the state None, fails here
    // and leaves the function.
    ASSERT_EQ(State(type), ActivityState::WaitGuideStart);
    ActivityManager::Instance()->NextState(*Event(type));
}

std::string EventTest::Date(int dayOfMay) { return DateTime(2026, 5, 1).AddDays(dayOfMay - 1).ToIso(); }

Config::ConfNormalCDActivity& EventTest::AddRound(int id, ActivityType type, int firstDay, int lastDay) {
    auto& round = Add<Config::ConfNormalCDActivity>(id);
    round.Type = static_cast<int>(type);
    round.Round = round.Theme = id;
    round.StartTime = Date(firstDay);
    // The last day still belongs to the round: days 10 to 17 give an end on May 18 and an icon
    // time on May 19.
    round.EndTime = round.DeadLine = Date(lastDay + 1);
    round.IconTime = Date(lastDay + 2);
    return round;
}

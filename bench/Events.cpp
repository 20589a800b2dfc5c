/*
 * Measures what the events have to make up for when a player returns after a year. Each timed run
 * joins whatever waits for an answer, moves the clock on by 365 days and starts the events again,
 * so every run builds on the state the last one left. The headless game must stand first, since
 * the unlocking already uses the event data before StartEvents is called.
 */
#include "autoplay/HeadlessGame.h"
#include "bench/Bench.h"
#include "engine/time/Clock.h"
#include "events/activity/ActivityManager.h"
#include "events/contest/WeeklyRankHandler.h"
#include "events/race/UnicornRaceHandler.h"
#include "progress/days/EnvDataManager.h"
#include "progress/handler/CommonHandler.h"

using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Engine::Clock;
using Logic::Activity::ActivityManager;

namespace {

// What a start does for the events.
void StartEvents() {
    // The same 365 days by which the clock is moved between two starts.
    Handler::CommonHandler::OnCrossDay(365);
    Data::EnvDataManager::Create();
    ActivityDataManager::Create();
    ActivityManager::Create();
    ActivityManager::Instance()->StartAfterAllInit();
    ActivityManager::Instance()->ReCheckWaitEnd();
    Handler::UnicornRaceHandler::UpdateRobot();
    Handler::WeeklyRankHandler::DealWeeklyRankPrepare();
}

// The player answers every pop-up, so that all that can run is running when he leaves.
void JoinAll() {
    auto& events = *ActivityDataManager::Instance();
    for (int kind = 0; kind < static_cast<int>(ActivityType::Length); ++kind) {
        auto* event = events.GetSimpleActivity(static_cast<ActivityType>(kind));
        // Only an event that waits for its guide is moved on, and by one state; kinds without an
        // event are passed over.
        if (event && event->State == ActivityState::WaitGuideStart) ActivityManager::Instance()->NextState(*event);
    }
    Handler::WeeklyRankHandler::DealWeeklyRankPrepare();
    Handler::UnicornRaceHandler::CheckActivityOpen();
}

}  // namespace

double Bench::CatchUpMs() {
    Logic::HeadlessGame::LoadTables();
    Logic::HeadlessGame game;
    // A fixed day gives every execution the same calendar. Fifteen runs later the clock stands
    // about fifteen years on.
    Clock::SetNow({2026, 1, 7, 12});
    for (int kind = 0; kind < static_cast<int>(ActivityType::Length); ++kind) {
        ActivityDataManager::Instance()->SetActivityUnlock(static_cast<ActivityType>(kind), Data::Unlock::UnlockState::Unlock);
    }
    StartEvents();
    double time = MiddleMs(15, [] {
        JoinAll();
        Clock::SetNow(Clock::Now().AddDays(365));
        StartEvents();
    });
    ActivityManager::Destroy();
    Data::EnvDataManager::Destroy();
    // Later benchmarks run in the same process and need the real time back.
    Clock::Reset();
    return time;
}

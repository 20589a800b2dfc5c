/*
 * Runs the stopwatch that feeds the play clock and watches the system clock for jumps. A pause
 * hands the finished stretch to TimerDataManager, which reads a running one through GetLeaveTime.
 */
#include "progress/timer/TimerManager.h"

#include "core/message/Messager.h"
#include "engine/time/Clock.h"
#include "progress/handler/CommonHandler.h"
#include "progress/timer/TimerDataManager.h"

namespace Logic::Timer {

using Data::Timer::TimerDataManager;
using Engine::Clock;
using Message::MessageCmd;
using Message::Messager;

void TimerManager::Init() {
    TimerDataManager::Instance()->InitTimer();
    TimerStart();
    Messager::Add(MessageCmd::OnUpdate, this, &TimerManager::CheckClock);
}

void TimerManager::Release() { Messager::Remove(MessageCmd::OnUpdate, this, &TimerManager::CheckClock); }

void TimerManager::TimerStart() {
    if (isRunning_) return;
    isRunning_ = true;
    begin_ = Clock::Time();
}

void TimerManager::TimerPause() {
    if (!isRunning_) return;
    // Must come before the flag is cleared: GetLeaveTime gives 0 for a stopped watch, and the
    // stretch would be lost.
    TimerDataManager::Instance()->TimerPause(GetLeaveTime());
    isRunning_ = false;
}

float TimerManager::GetLeaveTime() const { return isRunning_ ? static_cast<float>(Clock::Time() - begin_) : 0; }

void TimerManager::OnApplicationPause(bool paused) {
    if (!paused) CheckClock();
}

// A computer that slept, or whose clock was set, tells nobody; so every frame looks.
void TimerManager::CheckClock() {
    constexpr double LongestPause = 60 * 60;  // seconds; the events notice a shorter one themselves
    auto& timer = *TimerDataManager::Instance();
    // Negative when the clock was set back. 600 seconds pass unnoticed here, 3700 count as a
    // change of time.
    double away = Clock::Now() - timer.LastTime;
    // Set after the difference is taken, or it would be about 0; left out, each later frame would
    // find the same jump again.
    timer.SetLastTime();
    if (away < 0 || away > LongestPause) Handler::CommonHandler::DoChangeTime();
}

}  // namespace Logic::Timer

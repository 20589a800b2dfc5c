#include "progress/timer/TimerManager.h"

#include "engine/time/Clock.h"
#include "progress/handler/CommonHandler.h"
#include "progress/timer/TimerDataManager.h"

namespace Logic::Timer {

using Data::Timer::TimerDataManager;
using Engine::Clock;

void TimerManager::Init() {
    TimerDataManager::Instance()->InitTimer();
    TimerStart();
}

void TimerManager::TimerStart() {
    if (isRunning_) return;
    isRunning_ = true;
    begin_ = Clock::Time();
}

void TimerManager::TimerPause() {
    if (!isRunning_) return;
    TimerDataManager::Instance()->TimerPause(GetLeaveTime());
    isRunning_ = false;
}

float TimerManager::GetLeaveTime() const { return isRunning_ ? static_cast<float>(Clock::Time() - begin_) : 0; }

void TimerManager::OnApplicationPause(bool paused) {
    constexpr double LongestPause = 60 * 60;  // seconds; the events look after a longer one themselves
    auto& timer = *TimerDataManager::Instance();
    double away = Clock::Now() - timer.LastTime;
    if (!paused && (away < 0 || away > LongestPause)) Handler::CommonHandler::DoChangeTime();
    timer.SetLastTime();
}

}  // namespace Logic::Timer

#include "progress/timer/TimerManager.h"

#include "engine/time/Clock.h"
#include "progress/timer/TimerDataManager.h"

namespace Logic::Timer {

void TimerManager::TimerStart() {
    if (isRunning_) return;
    isRunning_ = true;
    begin_ = Engine::Clock::Time();
}

void TimerManager::TimerPause() {
    if (!isRunning_) return;
    if (auto* clock = Data::Timer::TimerDataManager::Instance()) clock->TimerPause(GetLeaveTime());
    isRunning_ = false;
}

double TimerManager::GetLeaveTime() const {
    return isRunning_ ? Engine::Clock::Time() - begin_ : 0;
}

}  // namespace Logic::Timer

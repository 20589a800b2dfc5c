#include "progress/timer/TimerDataManager.h"

#include <algorithm>
#include <limits>

#include "core/store/StoreRoot.h"
#include "engine/time/Clock.h"
#include "progress/timer/TimerManager.h"

namespace Data::Timer {

namespace {

Store::TimerData& Saved() {
    return Store::StoreRoot::Inst->Timer;
}

}  // namespace

std::int64_t TimerDataManager::Now() const {
    auto* stopwatch = Logic::Timer::TimerManager::Instance();
    return std::max<std::int64_t>(0, Saved().Timer) + static_cast<std::int64_t>(stopwatch ? stopwatch->GetLeaveTime() : 0);
}

void TimerDataManager::TimerPause(double seconds) {
    Saved().Timer = std::max<std::int64_t>(0, Saved().Timer) + static_cast<std::int64_t>(seconds);
}

void TimerDataManager::StartGameTimer() {
    Saved().GameTimer = Now();
}

void TimerDataManager::EndGameTimer() {
    Saved().GameTimeS = static_cast<int>(std::min<std::int64_t>(Now() - Saved().GameTimer, std::numeric_limits<int>::max()));
}

void TimerDataManager::StartWaitTimer() {
    waitTimer_ = Engine::Clock::Time();
}

void TimerDataManager::EndWaitTimer() {
    WaitTimeS = Engine::Clock::Time() - waitTimer_;
}

}  // namespace Data::Timer

#pragma once

#include <cstdint>

#include "core/utils/Singleton.h"

namespace Data::Timer {

// The play clock, which counts seconds of active play, and what is measured with it.
class TimerDataManager : public Utils::Singleton<TimerDataManager> {
public:
    double WaitTimeS = 0;  // from when the launcher was ready to the last shot

    std::int64_t Now() const;
    void TimerPause(double seconds);  // the stopwatch has run so long; only whole seconds count
    void StartGameTimer();
    void EndGameTimer();
    void StartWaitTimer();
    void EndWaitTimer();

private:
    double waitTimer_ = 0;
};

}  // namespace Data::Timer

#pragma once

#include "core/utils/Singleton.h"

namespace Logic::Timer {

// The stopwatch of active play: it stands still while nobody touches the screen.
class TimerManager : public Utils::Singleton<TimerManager> {
public:
    void Init() { TimerStart(); }
    bool IsRunning() const { return isRunning_; }
    void TimerStart();
    void TimerPause();  // what has run goes to the play clock
    double GetLeaveTime() const;  // seconds since it was started; 0 when it stands

private:
    bool isRunning_ = false;
    double begin_ = 0;
};

}  // namespace Logic::Timer

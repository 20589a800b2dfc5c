#pragma once

#include "core/utils/Singleton.h"

namespace Logic::Timer {

// The stopwatch of active play: it stands still while the application is put away or
// nobody touches the screen.
class TimerManager : public Utils::Singleton<TimerManager> {
public:
    void Init();
    void Release();
    bool IsRunning() const { return isRunning_; }
    void TimerStart();
    void TimerPause();           // what has run goes to the play clock
    float GetLeaveTime() const;  // seconds since it was started; 0 when it stands

    void OnApplicationPause(bool paused);  // the application was put away or comes back

private:
    void CheckClock();

    bool isRunning_ = false;
    double begin_ = 0;
};

}  // namespace Logic::Timer

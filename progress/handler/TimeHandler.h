#pragma once

#include "progress/timer/TimerDataManager.h"

namespace Handler {

class TimeHandler {
public:
    // The launcher is ready: the player begins to think.
    static void DoStartWaitTimer() { Data::Timer::TimerDataManager::Instance()->StartWaitTimer(); }
};

}  // namespace Handler

#pragma once

#include <cstdint>

#include "core/store/Record.h"

namespace Store {

struct TimerData : Record<TimerData> {
    std::int64_t GameTimer = 0, TodayTimer = 0, Timer = 0;
    int GameTimeS = 0, TodayTimeS = 0, LastTodayTimeS = 0, LastTodayTotalTimeS = 0;
    bool IsDayOver = false;  // midnight came during play; the next start closes the day
    FIELDS(GameTimer, TodayTimer, Timer, GameTimeS, TodayTimeS, LastTodayTimeS, LastTodayTotalTimeS, IsDayOver)

    void Reset() {
        *this = {};
        TodayTimer = Timer = -1;  // never started
    }
};

}  // namespace Store

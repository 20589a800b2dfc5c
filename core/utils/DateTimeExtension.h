#pragma once

#include "engine/time/DateTime.h"

namespace Utils {

// Days of the week as tables write them. All other counting with dates is that of Engine::DateTime.
struct DateTimeExtension {
    static constexpr int IntToDayOfWeek(int day) { return day >= 0 && day <= 6 ? day : 0; }  // Sunday 0, also for what is no day
    // Midnight of that day, in the date's week from Sunday to Saturday.
    static Engine::DateTime GetWeekday(Engine::DateTime date, int day) { return date.Date().ToWeekDay(IntToDayOfWeek(day)); }
};

}  // namespace Utils

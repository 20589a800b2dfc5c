/*
 * Saves the daily challenge: a current date, totals, and which days are completed or unlocked.
 */
#pragma once

#include <vector>

#include "core/store/Record.h"
#include "engine/base/OrderedMap.h"

namespace Store {

struct DailyChallengeData : Record<DailyChallengeData> {
    int CurYear = 0, CurMonth = 0, CurDay = 0, TotalFinishDay = 0, TotalMedalCount = 0, TotalCrownCount = 0, TotalTrophyCount = 0;
    bool HasPopWindowToday = false;
    // A mark lies three maps deep, so a lookup can miss at the year, the month or the day.
    Engine::OrderedMap<int, Engine::OrderedMap<int, Engine::OrderedMap<int, bool>>> DayCompleteData,
        DayUnlockData;  // by year, month, day
    Engine::OrderedMap<int, std::vector<int>> MonthCupData;
    FIELDS(CurYear, CurMonth, CurDay, TotalFinishDay, TotalMedalCount, TotalCrownCount, TotalTrophyCount, HasPopWindowToday,
           DayCompleteData, DayUnlockData, MonthCupData)
};

}  // namespace Store

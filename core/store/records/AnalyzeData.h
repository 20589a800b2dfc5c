/*
 * Stores play statistics in the save: running totals, counts of the day and counts per level. The
 * record only holds the numbers, and its users change them in place. Reset clears everything
 * except the last login.
 */
#pragma once

#include <cstdint>

#include "core/store/Record.h"
#include "engine/base/OrderedMap.h"
#include "engine/time/DateTime.h"

namespace Store {

// Counters for reports. Rules read some of them, too: all that AnalyzeDataManager gives out, and those of the day.
struct AnalyzeData : Record<AnalyzeData> {
    bool IsNewPlayer = true;
    // StoreSerializer::Read clamps an int to 10,000,000 either way. TotalCoinCost has "Coin" in
    // its name, so its limit is 2,000,000,000.
    int PlayCountDay = 0, PlayWinCountDay = 0, TotalCount = 0, TotalWinCount = 0, Total3StarWinCount = 0,
        TotalCombo15WinCount = 0, TotalReboundRound = 0, TotalBombCount = 0, TotalLaserCount = 0, TotalTime10Count = 0,
        TotalCoinCost = 0, TotalSignCount = 0, TotalDailyTask = 0, TotalInter = 0, TodayTotalInter = 0;
    bool SendReview = false, CanInterAd = false;
    int TotalRoundCount = 0, TotalSwitchRounds = 0, TotalUnComboCount = 0, TotalDropCount = 0, TotalElement = 0, TotalMove = 0,
        TotalLimitMove = 0, TotalPetActivityCount = 0, PlayDcCountDay = 0, PlayDcWinCountDay = 0, PlayMainCountDay = 0,
        PlayMainWinCountDay = 0, PlayBonusLevelCountDay = 0, PlayBonusLevelWinCountDay = 0, PlayWordLevelCountDay = 0,
        PlayWordLevelWinCountDay = 0, AverageCount = 0;
    // Needs 64 bits: an int of milliseconds is full at 2,147,483,647, which is about 25 days.
    std::int64_t TotalPerRoundTime = 0;  // the sum of each game's average, in milliseconds
    Engine::DateTime LastLogin;
    // Read clamps the counts in these maps, but leaves the level keys as they are.
    Engine::OrderedMap<int, int> PlayTimes, PlayTimes3Star, WinTimes;  // by level
    int NewUserRankCount = 0, NewUserRankTag = 0;
    // A member missing from this list would be skipped by the clamping in Read, which visits
    // members through Fields.
    FIELDS(IsNewPlayer, PlayCountDay, PlayWinCountDay, TotalCount, TotalWinCount, Total3StarWinCount, TotalCombo15WinCount,
           TotalReboundRound, TotalBombCount, TotalLaserCount, TotalTime10Count, TotalCoinCost, TotalSignCount, TotalDailyTask,
           TotalInter, TodayTotalInter, SendReview, CanInterAd, TotalRoundCount, TotalSwitchRounds, TotalUnComboCount,
           TotalDropCount, TotalElement, TotalMove, TotalLimitMove, TotalPerRoundTime, TotalPetActivityCount, PlayDcCountDay,
           PlayDcWinCountDay, PlayMainCountDay, PlayMainWinCountDay, PlayBonusLevelCountDay, PlayBonusLevelWinCountDay,
           PlayWordLevelCountDay, PlayWordLevelWinCountDay, AverageCount, LastLogin, PlayTimes, PlayTimes3Star, WinTimes,
           NewUserRankCount, NewUserRankTag)

    void Reset() {
        // Set aside first, because the assignment below overwrites the whole record.
        Engine::DateTime kept = LastLogin;
        *this = {};
        LastLogin = kept;
    }
};

}  // namespace Store

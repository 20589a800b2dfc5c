/*
 * Saves the player's place among the levels, the stars, and the state of the daily, word and
 * unlock features. The initializers and Reset give different starting values, and a new player has
 * those of Reset, because StoreRoot's constructor runs it. Two members about the daily special
 * level outlive a reset.
 */
#pragma once

#include <optional>

#include "core/store/Record.h"
#include "core/store/SavedEnums.h"
#include "engine/base/OrderedMap.h"

namespace Store {

struct LevelStageData : Record<LevelStageData> {
    // StoreSerializer::Read refuses a save whose CurLevel is below 0 or above 1,000,000: 1,000,000
    // passes, 1,000,001 throws. It checks this before clamping, which would otherwise hide a value
    // that is too large.
    int CurLevel = 0, LastDayLevel = 0, TotalStar = 0;
    Engine::OrderedMap<int, int> StarNum;  // levels won with fewer than three stars
    bool OptimizeStarNum = false;
    int NextTrueLevel = 0, LastSeeLevel = 0, LastTrueLevel = 0;
    bool CheckSkipStage = false;
    int DailyQuestSpecialLevel = 0;
    bool DailyQuestSpecialLevelSkip = false;
    Data::Unlock::UnlockState DailyQuestSpecialLevelState{};
    int TotalDailyQuestSpecialLevel = 0, LastDailyQuestSpecialLevelLoop = -1, WordSpecialLevel = 0, LastWordSpecialLevel = 0;
    Data::Unlock::UnlockState WordSpecialLevelState{};
    bool CanPlayWord = false, FirstWordDone = false;
    std::optional<Engine::OrderedMap<int, int>> HasFinishInsertDict;
    int TotalWordSpecialLevel = 0, LastWordSpecialLevelLoop = -1, ExtraUnlockLevel = 0, LastUnlockDay = 0, LastUnlockCount = 0;
    bool NeedPopUnlockUI = false;
    int InterUnlockLevelStart = -1;
    bool NeedRewardAd = false;
    int InterCountFor100 = 0;
    Data::Unlock::UnlockState DailyExpTest3State{};
    bool HasOpenDailySpecialLevel = false;
    FIELDS(CurLevel, LastDayLevel, TotalStar, StarNum, OptimizeStarNum, NextTrueLevel, LastSeeLevel, LastTrueLevel,
           CheckSkipStage, DailyQuestSpecialLevel, DailyQuestSpecialLevelSkip, DailyQuestSpecialLevelState,
           TotalDailyQuestSpecialLevel, LastDailyQuestSpecialLevelLoop, WordSpecialLevel, LastWordSpecialLevel,
           WordSpecialLevelState, CanPlayWord, FirstWordDone, HasFinishInsertDict, TotalWordSpecialLevel,
           LastWordSpecialLevelLoop, ExtraUnlockLevel, LastUnlockDay, LastUnlockCount, NeedPopUnlockUI, InterUnlockLevelStart,
           NeedRewardAd, InterCountFor100, DailyExpTest3State, HasOpenDailySpecialLevel)

    void Reset() {
        // Built on the side so that the old values can still be read below. Members not named here
        // take their initializers.
        LevelStageData fresh;
        // Here -1 replaces the initializer's 0, which is itself a possible level number for
        // CurLevel.
        fresh.NextTrueLevel = fresh.LastSeeLevel = fresh.LastTrueLevel = -1;
        fresh.CheckSkipStage = true;
        // The other way round: the initializers say -1, and a reset record has 0.
        fresh.LastDailyQuestSpecialLevelLoop = fresh.LastWordSpecialLevelLoop = fresh.InterUnlockLevelStart = 0;
        fresh.HasFinishInsertDict.emplace();
        // Of the unlock states only this one is carried over. Those of the word level and of
        // DailyExpTest3 start anew.
        fresh.DailyQuestSpecialLevelState = DailyQuestSpecialLevelState;
        fresh.HasOpenDailySpecialLevel = HasOpenDailySpecialLevel;
        *this = std::move(fresh);
    }
};

}  // namespace Store

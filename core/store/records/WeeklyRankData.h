/*
 * Holds the saved state of a weekly contest: its simulated players as pooled entries, the start
 * time, flags for what is open or waiting, and medal totals. Reset clears all of it, the totals
 * included, and leaves an empty list of players.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "core/pool/Pool.h"
#include "core/store/Record.h"

namespace Data::WeeklyRank {

// A simulated player of the weekly contest.
struct WeeklyRankAi : Pool::PoolInfo {
    int TypeID = 0, Seed = 0, DaySeed = 0, Index = 0, CurMinutes = 0, CurProgress = 0, AddProgressDay = 0;
    std::int64_t LastAddTime = 0;
    FIELDS(TypeID, Seed, DaySeed, Index, CurMinutes, CurProgress, AddProgressDay, LastAddTime)
};

}  // namespace Data::WeeklyRank

namespace Store {

struct WeeklyRankData : Record<WeeklyRankData> {
    int Process = 0;
    // No value and an empty list are different states: a new record has the first, a reset one the
    // second.
    std::optional<std::vector<Pool::Ref<Data::WeeklyRank::WeeklyRankAi>>> AiList;
    std::int64_t StartTime = 0;
    bool IsOperateOnEnter = false, IsOpening = false, HasAutoShowChangeName = false;
    int LastSeeRank = 0;
    bool WaitEnd = false, NeedShowRedPoint = false;
    int EventCount = 0, GoldTotal = 0, SilverTotal = 0, BronzeTotal = 0;
    bool UpdateForActivityTime = false;
    FIELDS(Process, AiList, StartTime, IsOperateOnEnter, IsOpening, HasAutoShowChangeName, LastSeeRank, WaitEnd, NeedShowRedPoint,
           EventCount, GoldTotal, SilverTotal, BronzeTotal, UpdateForActivityTime)

    void Reset() {
        *this = {};
        // Must follow the assignment, which leaves the list absent.
        AiList.emplace();
    }
};

}  // namespace Store

/*
 * Holds the saved state of a race against simulated opponents: the current turn, its opponents as
 * pooled entries, and totals that count turns and top places. Reset first returns every member to
 * its default and then overrides three of them, so the order inside it matters.
 */
#pragma once

#include <optional>
#include <vector>

#include "core/pool/Pool.h"
#include "core/store/Record.h"
#include "core/store/SavedEnums.h"
#include "engine/time/DateTime.h"

namespace Data::UnicornRace {

// A simulated opponent.
struct UnicornRaceAi : Pool::PoolInfo {
    int TypeID = 0, Seed = 0, MaxProgress = 0, Index = 0, CurMinutes = 0, CurProgress = 0, InfoIndex = 0;
    bool HasDash = false;
    FIELDS(TypeID, Seed, MaxProgress, Index, CurMinutes, CurProgress, InfoIndex, HasDash)
};

}  // namespace Data::UnicornRace

namespace Store {

struct UnicornRaceData : Record<UnicornRaceData> {
    int Turn = 0, Process = 0, RaceId = 0;
    Data::UnicornRace::RaceState State{};
    Data::UnicornRace::RaceType RaceType{};
    std::optional<std::vector<Pool::Ref<Data::UnicornRace::UnicornRaceAi>>> AiList;
    Engine::DateTime TurnStartTime;
    bool AutoShowNoReward = false, NeedOpenStartDialog = false;
    int TurnTotal = 0, Top1CountTotal = 0, Top3CountTotal = 0, Top1Count = 0, Top3Count = 0, LiveDays = 0, ActivityCount = 0,
        TarGetLevel = 0;
    // True by default, and so true again after Reset, unlike the other flags here.
    bool IsOperateOnEnter = true;
    int Top1CountDay = 0;
    FIELDS(Turn, Process, RaceId, State, RaceType, AiList, TurnStartTime, AutoShowNoReward, NeedOpenStartDialog, TurnTotal,
           Top1CountTotal, Top3CountTotal, Top1Count, Top3Count, LiveDays, ActivityCount, TarGetLevel, IsOperateOnEnter,
           Top1CountDay)

    void Reset() {
        *this = {};
        // State and RaceType otherwise start at the zero value of their enums; a reset record
        // names both values outright.
        State = Data::UnicornRace::RaceState::End;
        RaceType = Data::UnicornRace::RaceType::Christmas;
        // The list is absent in a new record, but present with no opponents after a Reset.
        AiList.emplace();
    }
};

}  // namespace Store

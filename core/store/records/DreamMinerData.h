/*
 * Keeps the dream miner's progress in the save: depth, fuel, treasures and flags.
 */
#pragma once

#include <optional>
#include <vector>

#include "core/store/Record.h"

namespace Store {

struct DreamMinerData : Record<DreamMinerData> {
    bool IsOpening = false;
    int Depth = 0, Fuel = 0, OpenGiftCount = 0;
    std::optional<std::vector<int>> Treasures;
    int StartSeed = -1, ThemeId = 0, TodayStartFuel = 0;
    bool NeedPopToday = true;
    int TotalAddCoin = 0, EventCount = 0;
    bool IsOperateOnEnter = true, IsUnlockForDreamAlbum = false;
    FIELDS(IsOpening, Depth, Fuel, OpenGiftCount, Treasures, StartSeed, ThemeId, TodayStartFuel, NeedPopToday, TotalAddCoin,
           EventCount, IsOperateOnEnter, IsUnlockForDreamAlbum)

    void Reset() {
        // Presence survives the reset though the contents do not: a list of 3 and 5 becomes an
        // empty list, and an absent one stays absent.
        bool hadTreasures = Treasures.has_value();
        *this = {};
        Depth = 1;
        if (hadTreasures) Treasures.emplace();
    }
};

}  // namespace Store

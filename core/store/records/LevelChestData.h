/*
 * Saves the level chest and roulette state. Member names are save keys, so the lower-case
 * spellings must stay.
 */
#pragma once

#include "core/store/Record.h"

namespace Store {

struct LevelChestData : Record<LevelChestData> {
    int lastLevel = 0, nextLevel = 0, lastOpenLevel = 0, RouletteNormalCount = 0, RouletteHotCount = 0;
    bool CanOpenRoulette = false;
    FIELDS(lastLevel, nextLevel, lastOpenLevel, RouletteNormalCount, RouletteHotCount, CanOpenRoulette)
};

}  // namespace Store

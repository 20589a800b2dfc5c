#pragma once

#include "events/chest/LevelChestDataManager.h"

namespace Handler {

// The rules of the wheel.
class LuckyRouletteHandler {
public:
    // Puts up the wheel of a place on the map: the next one of its kind in that range of levels.
    static void PrepareRoulette(const Config::ConfLevelChest& range, Data::LevelChest::LevelChestType type);
    // The player has spun it, or closes it. Until then it comes again with the next start.
    static void OpenRouletteDone();
    // Spins, the first times for nothing, then for an ad. The prize is announced by ShowLuckyRouletteReward,
    // and then the slot where the wheel stops by TrueSpinRoulette.
    static void TrySpinRoulette();
};

}  // namespace Handler

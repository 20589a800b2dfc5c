#pragma once

#include "events/chest/LevelChestDataManager.h"

namespace Handler {

// The rules of the wheel.
class LuckyRouletteHandler {
public:
    static void OpenRouletteDone(Data::LevelChest::LevelChestType type);  // its page opens
};

}  // namespace Handler

#pragma once

#include "core/store/Record.h"

namespace Store {

// Kept in the save, used by nothing.
struct RandomData : Record<RandomData> {
    int PlayRandomSeed = 0, GameStartSeed = 0;
    FIELDS(PlayRandomSeed, GameStartSeed)

    void Reset() { PlayRandomSeed = GameStartSeed = -1; }
};

}  // namespace Store

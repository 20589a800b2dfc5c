/*
 * Keeps four bomb counters in the save, each zero in a default-constructed record.
 */
#pragma once

#include "core/store/Record.h"

namespace Store {

struct BulletData : Record<BulletData> {
    int LaserBombCount = 0, ElfBombCount = 0, SmallBombCount = 0, ChainBombCount = 0;
    FIELDS(LaserBombCount, ElfBombCount, SmallBombCount, ChainBombCount)
};

}  // namespace Store

/*
 * Keeps one unlock state for each of eleven features, without any logic of its own.
 */
#pragma once

#include "core/store/Record.h"
#include "core/store/SavedEnums.h"

namespace Store {

struct UnlockData : Record<UnlockData> {
    // The empty braces start each state at the zero value of the enum. FIELDS below names the same
    // members in the same order.
    Data::Unlock::UnlockState BombUnlockState{}, LaserUnlockState{}, BulletFuncUnlockState{}, SmallBombUnlockState{},
        ChainBombUnlockState{}, ElfBombUnlockState{}, LaserBombUnlockState{}, MeteorShowerUnlockState{}, ColorBrushUnlockState{},
        SignUnlockState{}, DcUnlockState{};
    FIELDS(BombUnlockState, LaserUnlockState, BulletFuncUnlockState, SmallBombUnlockState, ChainBombUnlockState,
           ElfBombUnlockState, LaserBombUnlockState, MeteorShowerUnlockState, ColorBrushUnlockState, SignUnlockState,
           DcUnlockState)
};

}  // namespace Store

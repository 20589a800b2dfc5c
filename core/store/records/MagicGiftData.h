/*
 * Saves the magic gift event. IsOperateOnEnter starts false here, but true in DreamMinerData,
 * FortuneFlowerData and JigsawPuzzleData.
 */
#pragma once

#include "core/store/Record.h"

namespace Store {

struct MagicGiftData : Record<MagicGiftData> {
    int WinCount = 0, ProgressTotal = 0, EventCount = 0;
    bool IsOpening = false, IsOperateOnEnter = false;
    FIELDS(WinCount, ProgressTotal, EventCount, IsOpening, IsOperateOnEnter)
};

}  // namespace Store

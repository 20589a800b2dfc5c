/*
 * Saves the jigsaw puzzle event: pieces, wins, puzzle counts, and the order and picture in use.
 */
#pragma once

#include <vector>

#include "core/store/Record.h"

namespace Store {

struct JigsawPuzzleData : Record<JigsawPuzzleData> {
    bool IsOpening = false;
    int CollectedPieces = 0, MainWinCount = 0;
    bool IsGetReward = false;
    int TruePuzzleCount = 0, EventCount = 0, TotalPuzzleCount = 0;
    bool IsOperateOnEnter = true, IsUnlockForAlbum = false;
    // StoreSerializer::Read clamps the numbers in this list but removes none, so its length and
    // order hold.
    std::vector<int> OrderList;
    int Picture = 0;  // with which the round began
    FIELDS(IsOpening, CollectedPieces, MainWinCount, IsGetReward, TruePuzzleCount, EventCount, TotalPuzzleCount, IsOperateOnEnter,
           IsUnlockForAlbum, OrderList, Picture)
};

}  // namespace Store

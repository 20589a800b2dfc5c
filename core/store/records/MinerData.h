/*
 * Keeps the miner event's members in the save so that they are still read and written with the
 * other records. Reset clears the progress but carries over the three guide values.
 */
#pragma once

#include <optional>
#include <vector>

#include "core/store/Record.h"
#include "engine/base/OrderedMap.h"

namespace Data::Miner {

// Has no members, so a list of tiles tells nothing but its length.
struct MinerTileData {
    FIELDS()
};

}  // namespace Data::Miner

namespace Store {

// Of a retired event: kept in the save, used by nothing.
struct MinerData : Record<MinerData> {
    int CurDepth = 0, GenerateDepth = 0;
    std::optional<std::vector<Data::Miner::MinerTileData>> TileDataList;
    int CurProgressBarIndex = 1, CurProgressValue = 0, CurProgressMax = 0;
    Engine::OrderedMap<int, int> TreasureDict;
    std::vector<int> HasClaimRewardGroup, TreasureGroupRandomList;
    // GiftRandomCoinCount may reach 2,000,000,000 in StoreSerializer::Read, for the "Coin" in its
    // name. The others here are clamped to 10,000,000.
    int CurKeyCount = 0, OpenGiftCount = 0, OreGuide = 0, GiftGuide = 0, TreasureGuide = 0, GiftRandomCoinCount = 0,
        GiftRandomPickCount = 0, GiftRandomTreasureCount = 0, TotalPickaxeCount = 0, TotalPickaxeConsume = 0, TotalOreCount = 0,
        TotalPickActionCount = 0, PlayTotal = 0, EventId = 0;
    FIELDS(CurDepth, GenerateDepth, TileDataList, CurProgressBarIndex, CurProgressValue, CurProgressMax, TreasureDict,
           HasClaimRewardGroup, TreasureGroupRandomList, CurKeyCount, OpenGiftCount, OreGuide, GiftGuide, TreasureGuide,
           GiftRandomCoinCount, GiftRandomPickCount, GiftRandomTreasureCount, TotalPickaxeCount, TotalPickaxeConsume,
           TotalOreCount, TotalPickActionCount, PlayTotal, EventId)

    void Reset() {
        // Starts from the initializers, so CurProgressBarIndex returns to 1 and not to 0.
        MinerData fresh;
        fresh.TileDataList.emplace();
        // The guide values must be copied before the move below replaces the whole record.
        fresh.OreGuide = OreGuide;
        fresh.GiftGuide = GiftGuide;
        fresh.TreasureGuide = TreasureGuide;
        *this = std::move(fresh);
    }
};

}  // namespace Store

/*
 * Saves the fortune flower event: rewards, progress, collected coins and guide flags. Reset starts
 * it afresh but keeps one count about the dream album.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "core/store/Record.h"
#include "core/store/SavedEnums.h"

namespace Store {

struct FortuneFlowerData : Record<FortuneFlowerData> {
    std::optional<std::vector<Data::FortuneFlower::FlowerRewardType>> NewRewards, OldRewards;
    int ChestProgress = 0, Progress = 0, LastShowProgress = 0;
    std::int64_t LastRefreshCoinTime = 0;
    int LastSeeLevel = 0;
    bool IsOpening = false, IsShowNewUserGuide = false, IsPlayNewUserGuide = false;
    Data::FortuneFlower::FlowerType CurFlowerType{};
    // "Coin" in the name lifts the limit in StoreSerializer::Read to 2,000,000,000 for the two
    // coin members. The other two stop at 10,000,000.
    int HadCreateDreamAlbumCount = 0, CollectCoinCount = 0, CollectCoinValue = 0, CollectChestTotal = 0;
    bool IsOperateOnEnter = true;
    int EventCount = 0;
    FIELDS(NewRewards, OldRewards, ChestProgress, Progress, LastShowProgress, LastRefreshCoinTime, LastSeeLevel, IsOpening,
           IsShowNewUserGuide, IsPlayNewUserGuide, CurFlowerType, HadCreateDreamAlbumCount, CollectCoinCount, CollectCoinValue,
           CollectChestTotal, IsOperateOnEnter, EventCount)

    void Reset() {
        int kept = HadCreateDreamAlbumCount;
        *this = {};
        HadCreateDreamAlbumCount = kept;
        // Both lists are present and empty after a reset, where the assignment above alone would
        // leave them absent.
        NewRewards.emplace();
        OldRewards.emplace();
    }
};

}  // namespace Store

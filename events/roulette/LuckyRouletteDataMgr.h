#pragma once

#include <vector>

#include "core/store/StoreRoot.h"
#include "core/store/records/LevelChestData.h"
#include "core/utils/Singleton.h"
#include "events/chest/LevelChestDataManager.h"

namespace Config {
struct ConfRouletteReward;
}

namespace Data::LuckyRoulette {

struct RouletteItemInfo {
    int ItemId = 0, Num = 0;
    int SpecialLevel = 0;  // above 0: drawn as something special
};

// The wheel that was earned on the map, and how many of each kind have been opened.
class LuckyRouletteDataMgr : public Utils::Singleton<LuckyRouletteDataMgr> {
public:
    int SpinConfigId = 0;  // a row of the roulette table
    int MaxSpinTimes = 0;  // -1: the table lacks the row
    int CurrentSpinTimes = 0;
    LevelChest::LevelChestType Type{};
    bool IsInSight = false;  // its page will show what a spin brings

    const Config::ConfRouletteReward* GetConfig() const;
    bool CanSpin() const { return CurrentSpinTimes < MaxSpinTimes; }
    bool IsFree() const;                                            // the next spin
    std::vector<RouletteItemInfo> GetCurrentRouletteItems() const;  // in the order of the wheel

    // Since the current range of chests began.
    int& RouletteNormalCount() { return Saved().RouletteNormalCount; }
    int& RouletteHotCount() { return Saved().RouletteHotCount; }
    void ResetRouletteCounts() { RouletteNormalCount() = RouletteHotCount() = 0; }
    bool& CanOpenRoulette() { return Saved().CanOpenRoulette; }  // earned, and neither spun nor left yet

private:
    static Store::LevelChestData& Saved() { return Store::StoreRoot::Inst->LevelChest; }
};

}  // namespace Data::LuckyRoulette

/*
 * Answers from the table row that SpinConfigId names, looked up anew on each call: whether the
 * next spin is free, and what lies in each slot. Without a row nothing is free and the wheel is
 * empty.
 */
#include "events/roulette/LuckyRouletteDataMgr.h"

#include "core/config/DailyTables.h"

namespace Data::LuckyRoulette {

const Config::ConfRouletteReward* LuckyRouletteDataMgr::GetConfig() const {
    return Config::ConfRouletteReward::Get(SpinConfigId);
}

bool LuckyRouletteDataMgr::IsFree() const { return GetConfig() && CurrentSpinTimes < GetConfig()->FreeCount; }

std::vector<RouletteItemInfo> LuckyRouletteDataMgr::GetCurrentRouletteItems() const {
    std::vector<RouletteItemInfo> items;
    const auto* wheel = GetConfig();
    for (std::size_t slot = 0; wheel && slot < wheel->Reward.size(); ++slot) {
        // Quality may be shorter than Reward; slots behind its end count as 0, nothing special.
        int special = slot < wheel->Quality.size() ? wheel->Quality[slot] : 0;
        items.push_back({.ItemId = wheel->Reward[slot].Id, .Num = wheel->Reward[slot].Count, .SpecialLevel = special});
    }
    return items;
}

}  // namespace Data::LuckyRoulette

/*
 * Splits a configured reward into two lists of ids and counts, joins them again for readers, and
 * gives a chest level its look.
 */
#include "progress/reward/CommonReward.h"

namespace UI::CommonReward {

ManyCommonReward::ManyCommonReward(RewardType type, const std::vector<Config::ConfigIdCount>& items, int times)
    : CommonReward(type) {
    for (const auto& item : items) {
        Ids.push_back(item.Id);
        // A count of 5 with times 3 is stored as 15.
        Nums.push_back(item.Count * times);
    }
}

std::vector<Config::ConfigIdCount> ManyCommonReward::Items() const {
    std::vector<Config::ConfigIdCount> items;
    // Both lists are public, so their lengths may differ: the shorter one sets the end.
    for (std::size_t i = 0; i < std::min(Ids.size(), Nums.size()); ++i) items.push_back({Ids[i], Nums[i]});
    return items;
}

ChestKelvorType CommonRewardDefine::GetChestTypeById(int level) {
    using enum ChestKelvorType;
    constexpr ChestKelvorType Looks[] = {Green, Gift, Wood, Silver, Gold, Halloween, Thanksgiving, Christmas, Valentine, Patrick};
    return level >= 1 && level <= static_cast<int>(std::size(Looks)) ? Looks[level - 1] : None;
}

}  // namespace UI::CommonReward

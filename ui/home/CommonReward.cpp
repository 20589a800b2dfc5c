/*
 * Maps chest levels from 1 to 10 to a look, Green for 1 and Patrick for 10, and others to None.
 */
#include "ui/home/CommonReward.h"

namespace UI::CommonReward {

ChestKelvorType CommonRewardDefine::GetChestTypeById(int level) {
    using enum ChestKelvorType;
    constexpr ChestKelvorType Looks[] = {Green, Gift, Wood, Silver, Gold, Halloween, Thanksgiving, Christmas, Valentine, Patrick};
    return level >= 1 && level <= static_cast<int>(std::size(Looks)) ? Looks[level - 1] : None;
}

}  // namespace UI::CommonReward

/*
 * Finds the template and the column of an icon by its type, both from one table.
 */
#include "ui/home/icon/GameLevelDefine.h"

#include <iterator>

namespace UI::GameLevel {
namespace {

struct IconInfo {
    std::string_view layout;
    IconPos side;
};
using enum IconPos;
// The enum value is the row index, so a new type needs its row at the matching place:
// FortuneFlower has the value 3 and reads the fourth row.
constexpr IconInfo Icons[] = {
    // by type
    {"", None},
    {"Prefab/UI/GameLevel/UnicornIcon", Left},
    {"Prefab/UI/GameLevel/DreamMinerIcon", Left},
    {"Prefab/UI/GameLevel/FortuneFlowerIcon", Left},
    {"Prefab/UI/GameLevel/JigsawPuzzleIcon", Left},
    {"Prefab/UI/GameLevel/DailyPuzzleIcon", Left},
    {"Prefab/UI/GameLevel/RemoveADS", Right},
    {"Prefab/UI/GameLevel/SpecialOffer", Right},
    {"Prefab/UI/GameLevel/FriendsTreasureIcon", Left},
    {"Prefab/UI/GameLevel/FacebookIcon", Right},
    {"Prefab/UI/GameLevel/UpdateIcon", Right},
    {"Prefab/UI/GameLevel/HalloweenOffer", Right},
    {"Prefab/UI/GameLevel/DownloadIcon", Left},
    {"Prefab/UI/GameLevel/ThanksGivingOffer", Right},
    {"Prefab/UI/GameLevel/ChristmasOffer", Right},
    {"Prefab/UI/GameLevel/DoubleCoinOffer", Right},
    {"Prefab/UI/GameLevel/SuperDiscountOffer", Right},
    {"Prefab/UI/GameLevel/MagicGiftIcon", Left},
    {"Prefab/UI/GameLevel/EasterOffer", Right},
    {"Prefab/UI/GameLevel/PatrickOffer", Right},
    {"Prefab/UI/GameLevel/ValentineOffer", Right},
};
// Catches a missing or surplus row, but not two rows that have changed places.
static_assert(std::size(Icons) == static_cast<std::size_t>(IconType::Length));

const IconInfo& InfoOf(IconType type) {
    auto index = static_cast<std::size_t>(type);
    // Length and whatever lies beyond it fall back to the first row, which has no template and no
    // column. A negative value becomes a huge index and ends there too.
    return Icons[index < std::size(Icons) ? index : 0];
}

}  // namespace

std::string_view GameLevelDefine::GetIconRes(IconType type) { return InfoOf(type).layout; }
IconPos GameLevelDefine::GetIconPos(IconType type) { return InfoOf(type).side; }

}  // namespace UI::GameLevel

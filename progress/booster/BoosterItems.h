#pragma once

#include <algorithm>
#include <iterator>

#include "core/config/ItemIds.h"
#include "progress/booster/BoosterDataDefine.h"

namespace Data::Booster {

// The items that pay for a booster: one of them, or a time for which it is free. Paint has none.
struct BoosterItems {
    BoosterDataDefine::GameStartEffect booster;
    int counted, timed;
};

constexpr BoosterItems EveryBooster[] = {
    {BoosterDataDefine::GameStartEffect::Elf, Config::Items::Elf, Config::Items::TimedElf},
    {BoosterDataDefine::GameStartEffect::Brush, Config::Items::Brush, Config::Items::TimedBrush},
};

inline const BoosterItems* ItemsOf(BoosterDataDefine::GameStartEffect booster) {
    const auto* items = std::ranges::find(EveryBooster, booster, &BoosterItems::booster);
    return items == std::end(EveryBooster) ? nullptr : items;
}

}  // namespace Data::Booster

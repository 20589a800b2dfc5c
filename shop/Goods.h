#pragma once

#include <vector>

#include "core/config/ConfigIdCount.h"
#include "engine/scene/Object.h"

namespace UI {

namespace Extension {
class LangText;
class RewardSlot;
}  // namespace Extension

namespace Shop {

// What a product brings, as shop items and offers show it: coins in the label, if there is
// one, all else in the slots, in its order. Slots that are left over are hidden.
void ShowGoods(const std::vector<Config::ConfigIdCount>& goods, Extension::LangText* coins,
               const std::vector<Engine::Handle<Extension::RewardSlot>>& slots);

}  // namespace Shop
}  // namespace UI

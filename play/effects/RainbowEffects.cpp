#include "play/effects/RainbowEffects.h"

#include <algorithm>

#include "core/random/RandomDefine.h"
#include "play/model/PlayDataDefine.h"

namespace Logic::Play::PlayEffect {

using Data::Play::ItemColor;
using Data::Play::PlayDataDefine;
using Data::Play::Grid::GridData;

ItemColor RainbowEffect::GetRandomHaveColor() {
    std::vector<ItemColor> colors;
    for (const ElementRef& element : ElementsIn(RowsInSight())) {
        if (!element->HasColor()) continue;
        for (ItemColor color : PlayDataDefine::GetColors(element->Color)) {
            if (std::find(colors.begin(), colors.end(), color) == colors.end()) colors.push_back(color);
        }
    }
    if (colors.empty()) return ItemColor::None;
    return colors[Data::Random::RandomDefine::GetPlayIndex("SameBomb", static_cast<int>(colors.size()))];
}

ElementList RainbowEffect::FindTargets() {
    if (own_->Color == ItemColor::None) own_->Color = GetRandomHaveColor();
    if (own_->Color == ItemColor::None) return {};

    ElementList targets;
    for (const auto& [id, group] : GridData::Instance()->CellGroup) {
        if (group->Type != own_->Color) continue;
        for (const ElementRef& member : MembersIn(*group, RowsInSight())) {
            if (member->HasColor()) targets.push_back(member);
        }
    }
    return targets;
}

ElementList ShootRainbowEffect::FindTargets() {
    ItemColor color = own_->Color;
    if (color == ItemColor::None) return {};
    ElementList targets = ElementsIn(RowsInSight());
    std::erase_if(targets, [&](const ElementRef& element) {
        bool isSame = own_->IsDoubleColor ? element->Color == color : (element->Color & color) == color;
        return !element->HasColor() || !isSame;
    });
    return targets;
}

}  // namespace Logic::Play::PlayEffect

/*
 * Finds the targets of the one-colour effects by handing their colour to ReachOf. A rainbow
 * without a colour first draws one from the coloured elements in sight.
 */
#include "play/effects/RainbowEffects.h"

#include <algorithm>

#include "core/random/RandomDefine.h"
#include "play/effects/Reach.h"
#include "play/model/PlayDataDefine.h"

namespace Logic::Play::PlayEffect {

using Data::Play::ItemColor;
using Data::Play::PlayDataDefine;

ItemColor RainbowEffect::GetRandomHaveColor() {
    std::vector<ItemColor> colors;
    for (const ElementRef& element : ElementsIn(RowsInSight())) {
        if (!element->HasColor()) continue;
        for (ItemColor color : PlayDataDefine::GetColors(element->Color)) {
            // Each colour enters once, so ten red bubbles and one blue make two choices, not
            // eleven.
            if (std::find(colors.begin(), colors.end(), color) == colors.end()) colors.push_back(color);
        }
    }
    if (colors.empty()) return ItemColor::None;
    return colors[Data::Random::RandomDefine::GetPlayIndex("SameBomb", static_cast<int>(colors.size()))];
}

ElementList RainbowEffect::FindTargets() {
    // Written into the element itself, because the view later reads the colour of the flying
    // rainbows from there.
    if (own_->Color == ItemColor::None) own_->Color = GetRandomHaveColor();
    return ElementsAt(ReachOf(StartOf(*own_)).Cells);
}

ElementList ShootRainbowEffect::FindTargets() { return ElementsAt(ReachOf(StartOf(*own_)).Cells); }

}  // namespace Logic::Play::PlayEffect

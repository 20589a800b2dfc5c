#include "play/effects/BlockHoleEffect.h"

#include <algorithm>

#include "play/effects/Targets.h"

namespace Logic::Play::PlayEffect {

using Data::Play::ElementType;
using Data::Play::Grid::GridData;

void BlockHoleEffect::Execute(ElementData* element) {
    ElementRef bullet = GridData::Instance()->BlackHoleTarget;
    if (!bullet || bullet->IsDead) return;  // another black hole was first
    blackHole_ = element;
    target_ = bullet;
    result_ = PlayManager::Instance()->DealBlackHole(*bullet);

    auto cells = element->HexPos.GetNeighbor();
    hasGear_ = std::any_of(cells.begin(), cells.end(), [](Utils::Hex cell) {
        ElementData* neighbor = ElementIn(cell);
        return neighbor && neighbor->IsSameElementType(ElementType::Gear);
    });
}

void BlockHoleEffect::Reset() {
    blackHole_ = target_ = nullptr;
    result_ = EliminateResult::None;
    hasGear_ = false;
}

}  // namespace Logic::Play::PlayEffect

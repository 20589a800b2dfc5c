#include "play/effects/RandomHexEffect.h"

namespace Logic::Play::PlayEffect {

using Data::Play::ElementType;

void RandomHexEffect::Execute(ElementData* element) {
    own_ = element;
    target_ = ChooseWorthwhile([](const ElementData& other) { return other.IsSameElementType(ElementType::Color); });
    if (target_) Explode();
}

ElementList RandomHexEffect::FindTargets() {
    ElementList targets;
    for (Utils::Hex cell : target_->HexPos.GetNeighbor()) {
        if (ElementData* neighbor = ElementIn(cell)) targets.push_back(neighbor);
    }
    targets.push_back(target_);
    return targets;
}

void RandomHexEffect::Reset() {
    BlastEffect::Reset();
    target_ = nullptr;
}

}  // namespace Logic::Play::PlayEffect

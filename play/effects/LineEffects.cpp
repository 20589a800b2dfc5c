#include "play/effects/LineEffects.h"

#include "play/model/ElementKinds.h"

namespace Logic::Play::PlayEffect {

using Data::Play::Element::ArrowData;
using Data::Play::Grid::GridData;
using Utils::Hex;

namespace {

constexpr int ShortRange = 2;

}  // namespace

ElementList HorLineEffect::FindTargets() { return GridData::Instance()->GetElements(own_->PosY); }

ElementList LaserBombEffect::FindTargets() {
    ElementList targets = GridData::Instance()->GetElements(own_->PosY);
    std::erase_if(targets, [&](const auto& target) { return target->HexPos.DistanceTo(own_->HexPos) > ShortRange; });
    return targets;
}

void ArrowEffect::Execute(ElementData* element) {
    auto* arrow = dynamic_cast<ArrowData*>(element);
    if (!arrow) return;
    step_ = Hex::GetDir(arrow->Dir);
    end_ = arrow->HexPos + step_;  // its beam shows even when the arrow is gone already
    BlastEffect::Execute(element);
}

ElementList ArrowEffect::FindTargets() {
    Line line = LineFrom(own_->HexPos, step_);
    end_ = line.End;
    return line.Elements;
}

}  // namespace Logic::Play::PlayEffect

/*
 * Chooses what the line-clearing elements hit. The row and the arrow take their cells from
 * ReachOf, while the short bomb filters its row by distance. The arrow also keeps the end of its
 * line for its view.
 */
#include "play/effects/LineEffects.h"

#include "play/effects/Reach.h"
#include "play/model/ElementKinds.h"

namespace Logic::Play::PlayEffect {

using Data::Play::Element::ArrowData;
using Data::Play::Grid::GridData;
using Utils::Hex;

namespace {

constexpr int ShortRange = 2;

}  // namespace

ElementList HorLineEffect::FindTargets() { return ElementsAt(ReachOf(StartOf(*own_)).Cells); }

ElementList LaserBombEffect::FindTargets() {
    ElementList targets = GridData::Instance()->GetElements(own_->PosY);
    // Distances 0 to 2 stay, 3 and more go.
    std::erase_if(targets, [&](const auto& target) { return target->HexPos.DistanceTo(own_->HexPos) > ShortRange; });
    return targets;
}

void ArrowEffect::Execute(ElementData* element) {
    auto* arrow = dynamic_cast<ArrowData*>(element);
    if (!arrow) return;
    // Set before the base call, so that an end found by FindTargets in its course is not
    // overwritten.
    end_ = arrow->HexPos + Hex::GetDir(arrow->Dir);  // its beam shows even when the arrow is gone already
    BlastEffect::Execute(element);
}

ElementList ArrowEffect::FindTargets() {
    Reach line = ReachOf(StartOf(*own_));
    end_ = line.End;
    return ElementsAt(line.Cells);
}

}  // namespace Logic::Play::PlayEffect

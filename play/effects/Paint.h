#pragma once

#include "play/effects/Targets.h"
#include "play/model/PlayManager.h"

namespace Logic::Play::PlayEffect {

// What becomes of elements that a painter or an octopus reaches: plain bubbles take the
// colour, other painters and octopuses go off, the rest does not care.
void Paint(const ElementList& elements, Data::Play::ItemColor color, ElementData& by, bool coversTwoColors, ResultMap& results);

}  // namespace Logic::Play::PlayEffect

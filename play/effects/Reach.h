#pragma once

#include <vector>

#include "play/effects/Targets.h"

// Which cells an effect reaches. It stands here once, for all who ask: the effect itself, the marks
// of the aim and the simulated player.
namespace Logic::Play::PlayEffect {

// An effect as it will begin, whether or not anything has set it off yet.
struct EffectStart {
    Data::Play::ElementType Kind = Data::Play::ElementType::None;
    Utils::Hex Cell;
    Utils::Hex Step = {};  // its way, if it goes one way
    Data::Play::ItemColor Color = Data::Play::ItemColor::None;
    bool IsDoubleColor = false;  // it wants both colours
};
EffectStart StartOf(const ElementData& element);  // as the element is now

struct Reach {
    std::vector<Utils::Hex> Cells;  // in the order in which they are hit; empty ones too
    Utils::Hex End = {};            // of a line: the first cell beyond it
};
// Nothing for kinds that choose what they hit, or that only change it.
Reach ReachOf(const EffectStart& start);

}  // namespace Logic::Play::PlayEffect

#pragma once

#include "play/effects/ElementEffect.h"

namespace Logic::Play::PlayEffect {

// The painter gives its colour to the bubbles around it.
class PainterEffect : public ElementEffect {
public:
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;

private:
    Engine::OrderedMap<ElementRef, Utils::Hex> cells_;  // where they stood then
};

}  // namespace Logic::Play::PlayEffect

#pragma once

#include "play/level/CreatureCmd.h"
#include "play/model/ElementKinds.h"
#include "play/model/PlayManager.h"

namespace Logic::Play::PlayCmd {

// A peacock repaints the bubbles beside and above it in one of four patterns of two
// colourings, and hits the painters and octopuses there.
class AllPeacockEffectCmd : public CreatureCmd<Data::Play::Element::PeacockData> {
public:
    void OnExecute() override;
    void OnViewExecute() override;
    void Clear() override;

private:
    struct Outcome {
        EliminateResult Result;
        Data::Play::ItemColor Color;  // as the bubble is repainted; None for other elements
        Utils::Hex Cell;              // where it was then
    };
    void Act(ElementData& peacock);
    void Repaint(ElementData& bubble, Data::Play::ItemColor color);
    void Hit(ElementData& element, ElementData& peacock);
    void ShowOutcome(ElementData& element, const Outcome& outcome) const;

    Engine::OrderedMap<ElementRef, Outcome> outcomes_;
    GroupIds ids_;
};

}  // namespace Logic::Play::PlayCmd

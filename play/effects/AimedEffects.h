#pragma once

#include "play/effects/BlastEffect.h"

// Creatures that leap along a direction and then fall off the board. The level gives
// the direction, or what set them off; else they look for a neighbour.
namespace Logic::Play::PlayEffect {

// The direct chain destroys what is in its way.
class DirectChainEffect : public BlastEffect {
public:
    DirectChainEffect() : BlastEffect({.Error = "error chainBomb"}) {}
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;

protected:
    ElementList FindTargets() override;

private:
    Utils::Hex end_;
};

// The octopus paints it.
class OctopusEffect : public ElementEffect {
public:
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;

private:
    Utils::Hex end_;
};

}  // namespace Logic::Play::PlayEffect

#pragma once

#include "play/effects/BlastEffect.h"

// Elements that clear one colour from the rows in sight.
namespace Logic::Play::PlayEffect {

// The rainbow and the same-colour bomb: the groups of its colour. One without a colour
// takes one that is in sight.
class RainbowEffect : public BlastEffect {
public:
    RainbowEffect() : BlastEffect({.Error = "error rainbow", .IsForOneColor = true}) {}
    static Data::Play::ItemColor GetRandomHaveColor();

protected:
    ElementList FindTargets() override;
};

// The rainbow bullet: everything that has the colour it took where it landed, or both its colours.
class ShootRainbowEffect : public BlastEffect {
public:
    ShootRainbowEffect() : BlastEffect({.Error = "error rainbow", .IsForOneColor = true}) {}

protected:
    ElementList FindTargets() override;
};

}  // namespace Logic::Play::PlayEffect

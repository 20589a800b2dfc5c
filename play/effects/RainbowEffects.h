#pragma once

#include "play/effects/BlastEffect.h"

// Elements that clear one colour from the rows in sight.
namespace Logic::Play::PlayEffect {

// What they look like: a rainbow flies to each bubble and bursts there.
class OneColorEffect : public BlastEffect {
public:
    float ExecuteView(float delay) override;

protected:
    // With isLocal the rainbows move along with the board.
    explicit OneColorEffect(bool isLocal) : BlastEffect({.Error = "error rainbow", .IsForOneColor = true}), isLocal_(isLocal) {}

private:
    bool isLocal_;
};

// The rainbow and the same-colour bomb: the groups of its colour. One without a colour
// takes one that is in sight.
class RainbowEffect : public OneColorEffect {
public:
    RainbowEffect() : OneColorEffect(true) {}
    static Data::Play::ItemColor GetRandomHaveColor();

protected:
    ElementList FindTargets() override;
};

// The rainbow bullet: everything that has the colour it took where it landed, or both its colours.
class ShootRainbowEffect : public OneColorEffect {
public:
    ShootRainbowEffect() : OneColorEffect(false) {}

protected:
    ElementList FindTargets() override;
};

}  // namespace Logic::Play::PlayEffect

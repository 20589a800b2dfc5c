#pragma once

#include "play/effects/BlastEffect.h"

// Elements that blow up what lies around them.
namespace Logic::Play::PlayEffect {

// The bomb: its six neighbours.
class BoomEffect : public BlastEffect {
public:
    BoomEffect() : BlastEffect({.Error = "error boom : {0}"}) {}

protected:
    ElementList FindTargets() override;
};

// The hex bomb: three cells in each direction.
class HexBombEffect : public BlastEffect {
public:
    HexBombEffect() : BlastEffect({.Error = "error horline", .StripsAroundOwn = true, .CountsColors = false}) {}
    float ExecuteView(float delay) override;

protected:
    ElementList FindTargets() override;
};

// The black-hole bullet swallows whatever lies around it, specials and steel
// included. It sets nothing off itself; but what waits for a hit was armed when
// the bullet landed beside it, and goes off.
class SuperBoomEffect : public BlastEffect {
public:
    SuperBoomEffect() : BlastEffect({.Error = "error boom"}) {}
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;

protected:
    ElementList FindTargets() override;

private:
    void Swallow(ElementData& element, float delay, bool scores, const std::shared_ptr<int>& pieces) const;

    int oldPuzzle_ = 0;  // event pieces collected before; the display counts up from there
};

}  // namespace Logic::Play::PlayEffect

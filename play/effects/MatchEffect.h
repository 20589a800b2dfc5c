#pragma once

#include "play/effects/FlyingBuffEffect.h"
#include "play/shot/Match.h"

namespace Logic::Play::PlayEffect {

// Removes a bubble with all its colour groups, however small, as if a matching shot had
// landed there.
class MatchEffect : public PlayEffectBase {
public:
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;
    void Break() override { match_.Break(); }
    void Reset() override;

private:
    ElementRef element_;
    bool hasRun_ = false;
    Match match_;
};

// An elf: flies to something in sight, best of all a bubble worth hitting, and removes it.
class RandomOneEffect : public FlyingBuffEffect {
public:
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;
};

}  // namespace Logic::Play::PlayEffect

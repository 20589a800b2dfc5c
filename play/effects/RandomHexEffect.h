#pragma once

#include "play/effects/BlastEffect.h"

namespace Logic::Play::PlayEffect {

// What an elf-bomb buff does once its bubble is gone: a small bomb flies to a target
// and blows it up with all around it.
class RandomHexEffect : public BlastEffect {
public:
    RandomHexEffect() : BlastEffect({}) {}
    void SetIndex(int index) { index_ = index; }  // which of the bubble's buffs it is
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;
    void Break() override;
    void Reset() override;

protected:
    ElementList FindTargets() override;

private:
    int index_ = 1;
    ElementRef target_;
};

}  // namespace Logic::Play::PlayEffect

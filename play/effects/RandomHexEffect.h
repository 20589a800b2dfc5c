#pragma once

#include "play/effects/FlyingBuffEffect.h"

namespace Logic::Play::PlayEffect {

// What an elf-bomb buff does once its bubble is gone: a small bomb flies to a target
// and blows it up with all around it.
class RandomHexEffect : public FlyingBuffEffect {
public:
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;
};

}  // namespace Logic::Play::PlayEffect

#pragma once

#include "play/effects/ElementEffect.h"

namespace Logic::Play::PlayEffect {

// The elf bomb sets its elves free. They fly once the turn has come to the buffs.
class ElfBombEffect : public ElementEffect {
public:
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;

private:
    int elves_ = 0;
};

}  // namespace Logic::Play::PlayEffect

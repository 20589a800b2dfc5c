#pragma once

#include "play/effects/GameStartEffect.h"

namespace Logic::Play::PlayEffect {

// The paint boosters: as the level starts, one to five elves give what is in sight of as
// many colour groups one colour: that of the launcher, or of the largest group.
class GameStartPaintEffect : public GameStartEffect {
public:
    void Init(int elfCount) { elfCount_ = elfCount; }
    void Execute(ElementData*) override;
    float ExecuteView(float delay) override;
    void Reset() override;

private:
    void ShowElf(const ElementData& target, Engine::Vec3 place, float start, float stay, float paintStart);

    int elfCount_ = 3;
    Data::Play::ItemColor color_ = Data::Play::ItemColor::None;
    Engine::OrderedMap<ElementRef, ElementList> painted_;  // by the bubble to which the elf flies
};

}  // namespace Logic::Play::PlayEffect

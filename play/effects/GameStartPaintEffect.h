#pragma once

#include "play/effects/PlayEffectBase.h"
#include "play/effects/Targets.h"

namespace Logic::Play::PlayEffect {

// The paint boosters: as the level starts, one to five elves give what is in sight of as
// many colour groups one colour: that of the launcher, or of the largest group.
class GameStartPaintEffect : public PlayEffectBase {
public:
    void Init(int elfCount) { elfCount_ = elfCount; }
    void Execute(ElementData*) override;
    void Reset() override { painted_.Clear(); }

private:
    int elfCount_ = 3;
    Data::Play::ItemColor color_ = Data::Play::ItemColor::None;
    Engine::OrderedMap<ElementRef, ElementList> painted_;  // by the bubble to which the elf flies
};

}  // namespace Logic::Play::PlayEffect

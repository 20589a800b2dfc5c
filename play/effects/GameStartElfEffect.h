#pragma once

#include "play/effects/Targets.h"
#include "play/effects/PlayEffectBase.h"

namespace Logic::Play::PlayEffect {

// The elf booster: as the level starts, three elves settle on elements in sight, spread
// over the rows. They fly when their element is removed.
class GameStartElfEffect : public PlayEffectBase {
public:
    void Execute(ElementData*) override;
    void Reset() override { chosen_.clear(); }

private:
    void Settle(ElementData& element);
    void SettleOnAll(const ElementList& elements);
    void SettleOnSome(ElementList& elements, int count, std::size_t from = 0);  // by chance, from an index up

    ElementList chosen_;
};

}  // namespace Logic::Play::PlayEffect

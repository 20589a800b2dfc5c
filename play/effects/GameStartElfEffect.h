#pragma once

#include "play/effects/GameStartEffect.h"

namespace Logic::Play::PlayEffect {

// The elf booster: as the level starts, three elves settle on elements in sight, spread
// over the rows. They fly when their element is removed.
class GameStartElfEffect : public GameStartEffect {
public:
    void Execute(ElementData*) override;
    float ExecuteView(float delay) override;
    void Reset() override;

private:
    void Settle(ElementData& element);
    void SettleOnAll(const ElementList& elements);
    void SettleOnSome(ElementList& elements, int count, std::size_t from = 0);  // by chance, from an index up

    ElementList chosen_;
};

}  // namespace Logic::Play::PlayEffect

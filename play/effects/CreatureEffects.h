#pragma once

#include "play/effects/ElementEffect.h"

// Creatures in cells of their own that leave when they are hit.
namespace Logic::Play::PlayEffect {

// The rabbit leaves a special bullet for this round.
class RabbitEffect : public ElementEffect {
public:
    void Execute(ElementData* element) override;

private:
    Data::Play::BulletRararaType bullet_ = Data::Play::BulletRararaType::None;
};

class FrogDeadEffect : public ElementEffect {
public:
    void Execute(ElementData* element) override;
};

}  // namespace Logic::Play::PlayEffect

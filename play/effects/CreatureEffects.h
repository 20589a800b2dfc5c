#pragma once

#include "play/effects/ElementEffect.h"
#include "ui/effects/PfxInfo.h"

// Creatures in cells of their own that leave when they are hit.
namespace Logic::Play::PlayEffect {

// The rabbit leaves a special bullet for this round.
class RabbitEffect : public ElementEffect {
public:
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;

private:
    ::Pool::Ref<View::Effect::Pfx::Base::PfxInfo> ShowBullet(float delay) const;

    Data::Play::BulletRararaType bullet_ = Data::Play::BulletRararaType::None;
};

class FrogDeadEffect : public ElementEffect {
public:
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;
};

}  // namespace Logic::Play::PlayEffect

#pragma once

#include "play/effects/PlayEffectBase.h"
#include "play/effects/Targets.h"
#include "ui/effects/PfxType.h"

namespace Logic::Play::PlayEffect {

// What a removed element's buff has left hovering over the board flies to a target that
// it chooses by chance. There it hits, or leaves the rest to another effect.
class FlyingBuffEffect : public PlayEffectBase {
public:
    void SetIndex(int index) { index_ = index; }  // which of the element's buffs it is
    void Break() override;
    void Reset() override;

protected:
    struct Flight {
        View::Effect::Pfx::PfxType Pfx;
        float Time;  // divided by the speed of the view
        float CircleStrength = 1;
    };
    float ShowFlight(const Flight& flight, float delay) const;  // returns when it arrives

    ElementRef owner_, target_;
    ::Pool::Ref<PlayEffectBase> effect_;  // that acts at the target, if any
    ResultMap results_;                   // of its own hits

private:
    int index_ = 1;
};

}  // namespace Logic::Play::PlayEffect

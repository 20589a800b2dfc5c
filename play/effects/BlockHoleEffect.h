#pragma once

#include "play/effects/PlayEffectBase.h"

namespace Logic::Play::PlayEffect {

// The effect of the black hole element: it swallows the bubble that was just
// shot beside it, and stays.
class BlockHoleEffect : public PlayEffectBase {
public:
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;
    void Reset() override;

private:
    ::Pool::Ref<ElementData> blackHole_, target_;
    EliminateResult result_ = EliminateResult::None;
    bool hasGear_ = false;  // beside it
};

}  // namespace Logic::Play::PlayEffect

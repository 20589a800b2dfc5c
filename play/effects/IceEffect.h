#pragma once

#include "play/effects/PlayEffectBase.h"

namespace Logic::Play::PlayEffect {

// Ice breaks, and what was frozen in it takes its cell.
class IceEffect : public PlayEffectBase {
public:
    void Execute(ElementData* element) override;
    float ExecuteView(float delay) override;
    void Reset() override { ice_ = freed_ = nullptr; }

private:
    ::Pool::Ref<ElementData> ice_, freed_;
    // Of the freed element, as it was then.
    Data::Play::ItemColor color_ = Data::Play::ItemColor::None;
    Data::Play::ObstacleType obstacle_ = Data::Play::ObstacleType::None;
};

}  // namespace Logic::Play::PlayEffect

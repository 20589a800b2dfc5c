#pragma once

#include "play/effects/PlayEffectBase.h"
#include "play/effects/Targets.h"

namespace Logic::Play::PlayEffect {

// The brush booster: as the level starts, a stroke three cells wide paints the bubbles
// from the middle of the lowest row towards one upper corner in the launcher's colour.
class GameStartBrushEffect : public PlayEffectBase {
public:
    void Execute(ElementData*) override;
    void Reset() override { painted_.clear(); }

private:
    ElementList painted_;
    Data::Play::ItemColor color_ = Data::Play::ItemColor::None;
    bool isLeft_ = true;
    int lowestRow_ = 0;
};

}  // namespace Logic::Play::PlayEffect

#pragma once

#include "play/effects/GameStartEffect.h"

namespace Logic::Play::PlayEffect {

// The brush booster: as the level starts, a stroke three cells wide paints the bubbles
// from the middle of the lowest row towards one upper corner in the launcher's colour.
class GameStartBrushEffect : public GameStartEffect {
public:
    void Execute(ElementData*) override;
    float ExecuteView(float delay) override;
    void Reset() override;

private:
    ElementList painted_;
    Data::Play::ItemColor color_ = Data::Play::ItemColor::None;
    bool isLeft_ = true;
    int lowestRow_ = 0;
};

}  // namespace Logic::Play::PlayEffect

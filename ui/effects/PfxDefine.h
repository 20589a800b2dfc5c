#pragma once

#include "play/model/PlayTypes.h"
#include "ui/effects/PfxType.h"

namespace View::Effect::Pfx {

// Which effect belongs to a colour of the board.
class PfxDefine {
public:
    static PfxType GetPfxByColor(Data::Play::ItemColor color);         // the burst of a bubble; None for two colours
    static PfxType GetRainbowPfxByColor(Data::Play::ItemColor color);  // red, yellow, blue and green have one
    static PfxType GetRainbowFlyPfxByColor(Data::Play::ItemColor) { return PfxType::RainbowFlyPfx; }
};

}  // namespace View::Effect::Pfx

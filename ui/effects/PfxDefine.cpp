#include "ui/effects/PfxDefine.h"

namespace View::Effect::Pfx {

using Data::Play::ItemColor;

PfxType PfxDefine::GetPfxByColor(ItemColor color) {
    switch (color) {
        case ItemColor::Red: return PfxType::MatchRed;
        case ItemColor::Yellow: return PfxType::MatchYellow;
        case ItemColor::Blue: return PfxType::MatchBlue;
        case ItemColor::Green: return PfxType::MatchGreen;
        case ItemColor::Indigo: return PfxType::MatchIndigo;
        case ItemColor::Purple: return PfxType::MatchPurple;
        case ItemColor::Pink: return PfxType::MatchPink;
        case ItemColor::Orange: return PfxType::MatchOrange;
        default: return PfxType::None;
    }
}

PfxType PfxDefine::GetRainbowPfxByColor(ItemColor color) {
    switch (color) {
        case ItemColor::Red: return PfxType::RainbowMatchRed;
        case ItemColor::Yellow: return PfxType::RainbowMatchYellow;
        case ItemColor::Blue: return PfxType::RainbowMatchBlue;
        case ItemColor::Green: return PfxType::RainbowMatchGreen;
        default: return PfxType::None;
    }
}

}  // namespace View::Effect::Pfx

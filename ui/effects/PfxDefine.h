#pragma once

#include <string>
#include <unordered_map>

#include "engine/base/Math.h"
#include "play/model/PlayTypes.h"
#include "ui/effects/PfxType.h"

namespace View::Effect::Pfx {

// The catalogue of effects: where the template of each lies, how many that are not
// shown are kept for the next time, and which belongs to a colour of the board.
class PfxDefine {
public:
    static std::string PfxPath(PfxType kind);  // empty: it has none

    using Counts = std::unordered_map<int, int>;  // by kind
    static constexpr int CacheCountOfOthers = 4;
    static const Counts PfxCacheCount;
    static const Counts PfxCacheCountBeforeAd;  // an advertisement needs memory

    static PfxType GetPfxByColor(Data::Play::ItemColor color);         // the burst of a bubble; None for two colours
    static PfxType GetRainbowPfxByColor(Data::Play::ItemColor color);  // red, yellow, blue and green have one
    static Engine::Color GetTint(Data::Play::ItemColor color);         // of white pieces: trails, splashes
    static PfxType GetRainbowFlyPfxByColor(Data::Play::ItemColor) { return PfxType::RainbowFlyPfx; }
};

}  // namespace View::Effect::Pfx

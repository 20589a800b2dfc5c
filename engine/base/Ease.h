#pragma once

#include <string_view>

namespace Engine {

// How a value runs from start to end. The one place that knows the curves.
enum class Ease {
    Linear,
    // clang-format off
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce,
    // clang-format on
    OutFlash,  // an old name that idle drifts use: behaves as OutSine
};

constexpr Ease DefaultEase = Ease::OutQuad;

// t from 0 to 1; the result may leave that range on the way (Back, Elastic).
float Apply(Ease ease, float t);
Ease EaseByName(std::string_view name);  // unknown: DefaultEase

}  // namespace Engine

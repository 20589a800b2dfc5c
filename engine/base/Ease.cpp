/*
 * Turns a curve and a time into eased progress, and a name into a curve. Apply works out family
 * and variant from the position in the enumeration, so In needs only the ease-in form of each
 * family. The order of Ease therefore has to match the cases in In, three variants to a family.
 */
#include "engine/base/Ease.h"

#include <cmath>
#include <numbers>

#include "engine/base/Enum.h"

namespace Engine {
namespace {

constexpr float Pi = std::numbers::pi_v<float>;
constexpr float Overshoot = 1.70158f;

// Four arcs, each lower than the one before.
float BounceOut(float t) {
    constexpr float Height = 7.5625f, Width = 2.75f;
    // Picks the arc; at t = 1 that is 7.5625 * (0.125 / 2.75)² + 0.984375 = 1, so the last arc
    // ends on the target.
    float middle = t < 1 / Width ? 0 : t < 2 / Width ? 1.5f : t < 2.5f / Width ? 2.25f : 2.625f;
    float floor = t < 1 / Width ? 0 : t < 2 / Width ? 0.75f : t < 2.5f / Width ? 0.9375f : 0.984375f;
    t -= middle / Width;
    return Height * t * t + floor;
}

// The way in of each family; the ways out and in-out are its mirror images.
float In(int family, float t) {
    switch (family) {
        case 0: return 1 - std::cos(t * Pi / 2);
        case 1: return t * t;
        case 2: return t * t * t;
        case 3: return t * t * t * t;
        case 4: return t * t * t * t * t;
        case 5: return t <= 0 ? 0 : std::exp2(10 * (t - 1));
        case 6: return 1 - std::sqrt(1 - t * t);
        case 7: return t * t * ((Overshoot + 1) * t - Overshoot);
        case 8: return t <= 0 || t >= 1 ? t : -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * Pi / 0.3f);
        default: return 1 - BounceOut(1 - t);
    }
}

}  // namespace

float Apply(Ease ease, float t) {
    if (ease == Ease::OutQuad) return t * (2 - t);
    if (ease == Ease::Linear) return t;
    if (ease == Ease::OutFlash) ease = Ease::OutSine;
    // InOutCubic is 9 and InSine 1: index 8, family 2, remainder 2, the in-out branch.
    int index = static_cast<int>(ease) - static_cast<int>(Ease::InSine);
    int family = index / 3;
    switch (index % 3) {
        case 0: return In(family, t);
        case 1: return 1 - In(family, 1 - t);
        default: return t < 0.5f ? In(family, t * 2) / 2 : 1 - In(family, 2 - t * 2) / 2;
    }
}

Ease EaseByName(std::string_view name) {
    Ease ease = EnumValue<Ease>(name);
    // EnumValue answers Linear for an unknown name too, so only comparing the name back tells the
    // two apart.
    return EnumName(ease) == name ? ease : DefaultEase;
}

}  // namespace Engine

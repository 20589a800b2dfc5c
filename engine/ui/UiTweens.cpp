#include "engine/ui/UiTweens.h"

#include <memory>

#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace Engine {
namespace {

// The target outlives the calls: a tween ends with its owner.
template <class T>
Tween Animate(T& target, float (T::*get)() const, void (T::*set)(float), float to, float seconds) {
    Tween tween = Run([&target, get] { return (target.*get)(); }, [&target, set](float now) { (target.*set)(now); }, to,
                      seconds);
    return tween.SetOwner(target);
}

}  // namespace

Tween FadeTo(Graphic& graphic, float alpha, float seconds) {
    return Animate(graphic, &Graphic::Alpha, &Graphic::SetAlpha, alpha, seconds);
}

Tween FadeTo(CanvasGroup& group, float alpha, float seconds) {
    return Animate(group, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, alpha, seconds);
}

Tween FillTo(Image& image, float amount, float seconds) {
    return Animate(image, &Image::FillAmount, &Image::SetFillAmount, Clamp01(amount), seconds);
}

// All four parts run together, so the way travelled is animated rather than the colour.
Tween ColorTo(Graphic& graphic, Color color, float seconds) {
    auto start = std::make_shared<Color>();
    Tween tween = Run(
        [&graphic, start] {
            *start = graphic.GetColor();
            return 0.0f;
        },
        [&graphic, start, color](float way) { graphic.SetColor(Mix(*start, color, way)); }, 1, seconds);
    return tween.SetOwner(graphic);
}

}  // namespace Engine

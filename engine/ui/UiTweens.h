#pragma once

#include "engine/base/Math.h"
#include "engine/motion/Tween.h"

// Tweens of what only pages have. KillTweens finds them by the graphic or group.
namespace Engine {

class CanvasGroup;
class Graphic;
class Image;

Tween FadeTo(Graphic& graphic, float alpha, float seconds);
Tween FadeTo(CanvasGroup& group, float alpha, float seconds);
Tween ColorTo(Graphic& graphic, Color color, float seconds);
Tween FillTo(Image& image, float amount, float seconds);  // 0 to 1

}  // namespace Engine

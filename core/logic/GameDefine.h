#pragma once

#include <cstdint>

#include "engine/app/Screen.h"
#include "engine/base/Version.h"

namespace Logic {

struct GameDefine {
    static constexpr bool IsMarket = false;

    // While the player aims: a short buzz, not too often, and only when the angle changed.
    static constexpr float LineVibrateCd = 0.1f;  // seconds
    static constexpr float LineVibrateAngle = 1;  // degrees
    static constexpr std::int64_t LineVibrateDuring = 1;
    static constexpr int LineVibrateStrength = 200;

    static Engine::Version BigVersion() { return {1, 0, 0}; }  // of the saved data

    // 1 on a screen of 1080 x 1920, less on a taller one.
    static float GetMatchWidthScale() {
        const Engine::ScreenProfile& screen = Engine::Screen::Profile();
        return 1920 / (static_cast<float>(screen.height) * 1080 / static_cast<float>(screen.width));
    }
};

}  // namespace Logic

#pragma once

#include "engine/app/Screen.h"

namespace Logic {

class GameDefine {
public:
    // How wide the screen is for its height, where 1 is 9 : 16 and narrower ones are below.
    static float GetMatchWidthScale() {
        const Engine::ScreenProfile& screen = Engine::Screen::Profile();
        return 1920 / (static_cast<float>(screen.height) * 1080 / static_cast<float>(screen.width));
    }
};

}  // namespace Logic

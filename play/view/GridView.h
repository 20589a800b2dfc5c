#pragma once

#include "core/utils/ComponentSingleton.h"

namespace View::Play {

// The board on the screen. There is none without a window.
class GridView : public Utils::ComponentSingleton<GridView> {
public:
    bool IsMoving = false;  // it scrolls

    // The aim of a bubble, of the bomb and of the laser, while the finger moves.
    void DragOnScreen(Engine::Vec3 /*touchPos*/, Engine::Vec3 /*startPos*/) {}
    void DragOnScreenForBomb(Engine::Vec3 /*touchPos*/, Engine::Vec3 /*startPos*/) {}
    void DragOnScreenForLaser(Engine::Vec3 /*touchPos*/, Engine::Vec3 /*startPos*/) {}

    void RefreshRainbow() {}  // rainbows and mirrors show the colour of the next shot
};

}  // namespace View::Play

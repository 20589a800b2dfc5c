#pragma once

#include "core/utils/ComponentSingleton.h"

namespace View::Play {

// The board on the screen. There is none without a window.
class GridView : public Utils::ComponentSingleton<GridView> {
public:
    bool IsMoving = false;  // it scrolls

    void RefreshRainbow() {}  // rainbows and mirrors show the colour of the next shot
};

}  // namespace View::Play

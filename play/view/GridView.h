#pragma once

#include "core/utils/ComponentSingleton.h"

namespace View::Play {

// The board on the screen. There is none without a window.
class GridView : public Utils::ComponentSingleton<GridView> {
public:
    bool IsMoving = false;  // it scrolls
};

}  // namespace View::Play

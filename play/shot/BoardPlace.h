#pragma once

#include "engine/base/Math.h"

// How the board hangs above the launcher once its scroll has come to rest. Shots are
// traced with it and the board view scrolls to it, so rules never ask where the
// picture of the board is. All lengths are in board space.
namespace Logic::Play {

class BoardPlace {
public:
    // Height of a row when bubbles have their normal size. The launcher does not grow with them.
    static constexpr float NormalRow = 1.5f * 0.577f;
    static float NotchShift();  // by which the phone's notch moves the board down

    // The row at the foot of the view. It follows the lowest element, but keeps the top
    // row near the top of the screen.
    static int ViewLine(bool isOwnPhone = true);
    // From the launcher up to the middle of that row.
    static float Height();
    // Where shots start. How far a board scrolls depends on the shape of the screen, and a
    // notch pushes it down; rules that must be alike on every phone leave that out.
    static Engine::Vec3 Launcher(bool isOwnPhone = true);
};

}  // namespace Logic::Play

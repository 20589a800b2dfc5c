#pragma once

#include "engine/base/Math.h"

// How the board hangs above the launcher once its scroll has come to rest. Shots are
// traced with it and the board view scrolls to it, so rules never ask where the
// picture of the board is. All lengths are in board space.
namespace Logic::Play {

class BoardPlace {
public:
    // From the launcher up to the middle of the lowest row in play.
    static float Height();
    // Where shots start. A notch pushes the board down towards the launcher; rules that
    // must be alike on every phone leave it out.
    static Engine::Vec3 Launcher(bool withNotch = true);
};

}  // namespace Logic::Play

#pragma once

#include "play/model/PlayTypes.h"

namespace Handler {

// What starting, ending and repeating a level means for the player's progress.
class PlayHandler {
public:
    static void DoGameEnd();  // of every game, however it ended
    static void ReplayLevel(Data::Play::Game::GameFrom from);  // the same kind of game again
};

}  // namespace Handler

#pragma once

#include "core/utils/Singleton.h"

namespace Logic {

// Records the turns of the game in progress and plays recorded games again.
class GameRecord : public Utils::Singleton<GameRecord> {
public:
    bool IsInRecord = false;  // a recorded game is being played again
    int Random = 0;           // seed of the play stream, for the next recorded game
};

}  // namespace Logic

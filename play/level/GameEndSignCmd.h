#pragma once

#include "play/model/TimedCmd.h"

namespace Logic::Play::PlayCmd {

// A sign-in level is over: won, out of moves or left, the player keeps the coins
// collected so far, and the day counts.
class GameEndSignCmd : public TimedCmd {
public:
    void OnExecute() override;
    void OnViewExecute() override;
};

}  // namespace Logic::Play::PlayCmd

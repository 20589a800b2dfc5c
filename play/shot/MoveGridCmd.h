#pragma once

#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// Scrolls the board so that the line is the lowest in play.
class MoveGridCmd : public PendingCmd {
public:
    void Init(int /*minLine*/) {}
};

}  // namespace Logic::Play::PlayCmd

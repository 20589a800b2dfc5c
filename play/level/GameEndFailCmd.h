#pragma once

#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// A main level is lost.
class GameEndFailCmd : public PendingCmd {};

// The player left the level.
class GameEndForceFailCmd : public PendingCmd {};

}  // namespace Logic::Play::PlayCmd

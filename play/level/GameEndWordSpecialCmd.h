#pragma once

#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// A word level is won.
class GameEndWordSpecialCmd : public PendingCmd {};

// ... or lost.
class GameEndWordSpecialFailCmd : public PendingCmd {};

}  // namespace Logic::Play::PlayCmd

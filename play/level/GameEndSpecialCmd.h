#pragma once

#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// A bonus level is won.
class GameEndSpecialCmd : public PendingCmd {};

// ... or lost.
class GameEndSpecialFailCmd : public PendingCmd {};

}  // namespace Logic::Play::PlayCmd

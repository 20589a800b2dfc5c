#pragma once

#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// The daily challenge is won.
class GameEndDcCmd : public PendingCmd {};

// ... or lost.
class GameEndDcFailCmd : public PendingCmd {};

}  // namespace Logic::Play::PlayCmd

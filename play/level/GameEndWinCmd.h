#pragma once

#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// A main level is won.
class GameEndWinCmd : public PendingCmd {};

}  // namespace Logic::Play::PlayCmd

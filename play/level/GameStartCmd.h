#pragma once

#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// Builds a board of random colours.
class GameStartCmd : public PendingCmd {};

}  // namespace Logic::Play::PlayCmd

#pragma once

#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// A sign-in level is over, won or not.
class GameEndSignCmd : public PendingCmd {};

}  // namespace Logic::Play::PlayCmd

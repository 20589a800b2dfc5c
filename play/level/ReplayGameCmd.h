#pragma once

#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// Clears the last level before the next is built.
class ReplayGameCmd : public PendingCmd {};

}  // namespace Logic::Play::PlayCmd

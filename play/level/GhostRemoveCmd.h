#pragma once

#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// Removes the ghost whose cell was taken.
class GhostRemoveCmd : public PendingCmd {};

}  // namespace Logic::Play::PlayCmd

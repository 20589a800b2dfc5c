#pragma once

#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// Applies the boosters chosen for the level.
class GameStartEffectCmd : public PendingCmd {};

}  // namespace Logic::Play::PlayCmd

#pragma once

#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// The bookkeeping of a round.
class RoundEndCmd : public PendingCmd {};

// The game goes on.
class NoGameEndCmd : public PendingCmd {};

}  // namespace Logic::Play::PlayCmd

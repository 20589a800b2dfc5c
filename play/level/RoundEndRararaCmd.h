#pragma once

#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// What elements do at the end of every round.
class RoundEndRararaCmd : public PendingCmd {};

}  // namespace Logic::Play::PlayCmd

#pragma once

#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// Offers more moves.
class ShowLevelOutCmd : public PendingCmd {
public:
    void Init(bool /*isFirst*/) {}
};

// The same in a sign-in level.
class ShowSignLevelOutCmd : public PendingCmd {};

}  // namespace Logic::Play::PlayCmd

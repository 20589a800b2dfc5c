#pragma once

#include "play/flow/PlayStateType.h"
#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// Adds the moves that were bought.
class AddMoveCountCmd : public PendingCmd {
public:
    void Init(PlayState::StateData::AddMoveType /*type*/) {}
};

// The same in a sign-in level.
class SignAddMoveCountCmd : public PendingCmd {};

}  // namespace Logic::Play::PlayCmd

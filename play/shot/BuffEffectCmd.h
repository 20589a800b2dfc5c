#pragma once

#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// Runs the buff effects that eliminations have set off.
class BuffEffectCmd : public PendingCmd {
public:
    void Init() {}
};

}  // namespace Logic::Play::PlayCmd

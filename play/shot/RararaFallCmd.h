#pragma once

#include <vector>

#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// Clusters that nothing holds fall off the board.
class RararaFallCmd : public PendingCmd {
public:
    void Init(std::vector<int> /*linkGroups*/, bool /*isGameEnd*/) {}
};

}  // namespace Logic::Play::PlayCmd

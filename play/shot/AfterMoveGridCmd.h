#pragma once

#include "play/model/GridData.h"
#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// Releases locks that have no neighbour left.
class AfterMoveGridCmd : public PendingCmd {
public:
    void Init(Data::Play::Grid::ElementList /*locks*/) {}
};

}  // namespace Logic::Play::PlayCmd

#pragma once

#include "play/model/GridData.h"
#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// All pac-men walk.
class AllPacMoveCmd : public PendingCmd {
public:
    void Init(Data::Play::Grid::ElementList /*elements*/) {}
};

}  // namespace Logic::Play::PlayCmd

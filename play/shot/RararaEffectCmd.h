#pragma once

#include "play/model/GridData.h"
#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// Runs the effects that are due.
class RararaEffectCmd : public PendingCmd {
public:
    void Init(Data::Play::Grid::ElementList /*elements*/) {}
};

}  // namespace Logic::Play::PlayCmd

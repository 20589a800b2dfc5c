#pragma once

#include "play/model/GridData.h"
#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// Runs the effects of fallen elements; without a list, of those that have fallen when it runs.
class FallEffectCmd : public PendingCmd {
public:
    void Init(Data::Play::Grid::ElementList /*elements*/) {}
};

}  // namespace Logic::Play::PlayCmd

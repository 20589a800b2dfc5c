#pragma once

#include "play/model/GridData.h"
#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// The landed bullet opens the effects of elements beside it.
class OpenEffectCmd : public PendingCmd {
public:
    void Init(Data::Play::Grid::ElementList /*elements*/, Data::Play::Element::ElementData* /*bullet*/) {}
};

}  // namespace Logic::Play::PlayCmd

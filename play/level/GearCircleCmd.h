#pragma once

#include "play/model/GridData.h"
#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// A gear turns the ring around it; the last one of the round is final.
class GearCircleCmd : public PendingCmd {
public:
    void Init(Data::Play::Element::ElementData* /*gear*/, int /*index*/, bool /*isFinal*/) {}
};

}  // namespace Logic::Play::PlayCmd

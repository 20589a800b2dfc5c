#pragma once

#include <vector>

#include "play/model/GridData.h"
#include "play/model/Hex.h"
#include "play/model/PendingCmd.h"
#include "play/model/PlayTypes.h"

namespace Logic::Play::PlayCmd {

// Removes bubbles of one colour around the cell where the bullet landed.
class EliminateColorCmd : public PendingCmd {
public:
    void Init(Data::Play::Grid::ElementList /*elements*/, Utils::Hex /*center*/, Data::Play::ItemColor /*color*/) {}
};

// The same for several landed bullets at once.
class EliminateManyColorCmd : public PendingCmd {
public:
    void Init(std::vector<Data::Play::Grid::ElementList> /*elements*/, std::vector<Utils::Hex> /*centers*/,
              std::vector<Data::Play::ItemColor> /*colors*/) {}
};

}  // namespace Logic::Play::PlayCmd

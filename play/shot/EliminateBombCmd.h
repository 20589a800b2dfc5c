#pragma once

#include <optional>
#include <vector>

#include "engine/base/Math.h"
#include "play/model/GridData.h"
#include "play/model/Hex.h"
#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// The bomb item flies to its cell and destroys what lies around it.
class EliminateBombCmd : public PendingCmd {
public:
    void Init(Data::Play::Grid::ElementSet /*elements*/, std::vector<Engine::Vec3> /*ballPoints*/,
              std::optional<Utils::Hex> /*target*/, Engine::Vec3 /*startPos*/, Engine::Vec3 /*touchPos*/,
              std::vector<Engine::Vec3> /*linePoints*/, Data::Play::Grid::ElementList /*linePass*/) {}
};

}  // namespace Logic::Play::PlayCmd

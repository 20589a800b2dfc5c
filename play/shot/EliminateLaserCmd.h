#pragma once

#include <optional>
#include <vector>

#include "engine/base/Math.h"
#include "play/model/GridData.h"
#include "play/model/Hex.h"
#include "play/model/PendingCmd.h"

namespace Logic::Play::PlayCmd {

// The laser item destroys what its line covers.
class EliminateLaserCmd : public PendingCmd {
public:
    void Init(Data::Play::Grid::ElementSet /*elements*/, std::vector<Engine::Vec3> /*linePoints*/,
              std::optional<Utils::Hex> /*center*/, Engine::Vec3 /*startPos*/, Engine::Vec3 /*touchPos*/) {}
};

}  // namespace Logic::Play::PlayCmd

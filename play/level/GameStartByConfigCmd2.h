#pragma once

#include <vector>

#include "play/model/PendingCmd.h"
#include "play/model/PlayLevelConfig.h"

namespace Logic::Play::PlayCmd {

// Builds the board of a level, or of a run of the daily challenge.
class GameStartByConfigCmd2 : public PendingCmd {
public:
    void Init(const Data::Play::Config::PlayLevelConfig& /*config*/, int /*random*/,
              Data::Play::Game::GameFrom /*from*/, Data::Play::Game::GameType /*type*/) {}
    void Init(std::vector<int> /*ids*/, std::vector<Data::Play::Config::PlayLevelConfig> /*configs*/, int /*random*/,
              Data::Play::Game::GameFrom /*from*/, Data::Play::Game::GameType /*type*/) {}
};

}  // namespace Logic::Play::PlayCmd

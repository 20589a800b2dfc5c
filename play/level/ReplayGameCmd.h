#pragma once

#include "play/model/TimedCmd.h"

namespace Logic::Play::PlayCmd {

// Takes the last level off the board before the next one is built.
class ReplayGameCmd : public TimedCmd {
public:
    void OnExecute() override;
    void OnViewExecute() override;
};

}  // namespace Logic::Play::PlayCmd

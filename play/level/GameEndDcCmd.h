#pragma once

#include "play/level/GameEndFailCmd.h"
#include "play/model/TimedCmd.h"

namespace Logic::Play::PlayCmd {

// The daily challenge is won: the day counts as done, and the coins collected on the
// way are the player's.
class GameEndDcCmd : public TimedCmd {
public:
    void OnExecute() override;
    void OnViewExecute() override;

private:
    int coins_ = 0;  // collected in the game
};

// ... or lost: back to its calendar.
class GameEndDcFailCmd : public FailCmd {
    int Stars() const override;
    bool LocksButtons() const override { return false; }
    void ShowResult() override;
};

}  // namespace Logic::Play::PlayCmd

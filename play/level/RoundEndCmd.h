#pragma once

#include "play/model/PlayTypes.h"
#include "play/model/TimedCmd.h"

namespace Logic::Play::PlayCmd {

// Closes a round: combo and laser after a shot that hit nothing, the launcher back to
// bubbles, the flags of the round, the report of it, and the next round's number.
class RoundEndCmd : public TimedCmd {
public:
    void OnExecute() override;
    void OnLogicUpdate() override;
    void OnViewExecute() override;

private:
    void MissRound();
    void Report() const;

    Data::Play::Panel::PanelDataType type_{};  // what was shot in this round
    bool isLaserEmptied_ = false;
    bool hasBullet_ = false;  // won ones come into the launcher
    int goalCount_ = 0;
    int potCount_ = 0;  // saved so far; 0 in other games
};

// The game goes on: the last command of a round, by whose end the level's page knows
// that all of the round has been shown.
class NoGameEndCmd : public TimedCmd {
public:
    void OnExecute() override { LogicDone(); }
};

}  // namespace Logic::Play::PlayCmd

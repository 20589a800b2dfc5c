#pragma once

#include "play/level/Celebration.h"
#include "play/level/WinProgress.h"
#include "play/model/TimedCmd.h"

namespace Logic::Play::PlayCmd {

// A main level is won: points for the moves left, the player's progress, tasks, events
// and reports; then the save, the celebration, and the victory page.
class GameEndWinCmd : public TimedCmd {
public:
    void OnExecute() override;
    void OnLogicUpdate() override;
    void OnViewExecute() override;
    void OnViewUpdate() override;

private:
    int moves_ = 0;                 // left
    WinProgress::Result result_{};  // for the victory page
    Celebration celebration_;
};

}  // namespace Logic::Play::PlayCmd

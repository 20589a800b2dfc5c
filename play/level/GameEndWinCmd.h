#pragma once

#include "play/level/Celebration.h"
#include "play/model/TimedCmd.h"
#include "ui/framework/UIManager.h"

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
    int moves_ = 0;  // left
    // For the victory page: the player's stars and coins, and the level's stars, before and after.
    struct Result {
        int OldTotalStar, NewTotalStar, OldCoin, NewCoin, OldStar, NewStar;
    } result_{};
    Celebration celebration_;
};

}  // namespace Logic::Play::PlayCmd

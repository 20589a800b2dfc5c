#pragma once

#include "play/level/Celebration.h"
#include "play/level/GameEndFailCmd.h"

namespace Logic::Play::PlayCmd {

// A bonus or word level is won: the next one comes, and the reward waits on the map.
class SpecialWinCmd : public TimedCmd {
public:
    void OnExecute() override;
    void OnViewExecute() override;
    void OnViewUpdate() override;

protected:
    virtual void Celebrate() = 0;

    int level_ = 0;     // the won one
    int moves_ = 0;     // left
    float radius_ = 0;  // of the bubbles that the level was played with
    Celebration celebration_;
};

class GameEndSpecialCmd : public SpecialWinCmd {
    void Celebrate() override;
};

class GameEndSpecialFailCmd : public FailCmd {
    void ShowResult() override;
};

class GameEndWordSpecialCmd : public SpecialWinCmd {
    void Celebrate() override;
};

class GameEndWordSpecialFailCmd : public FailCmd {
    void ShowResult() override;
};

}  // namespace Logic::Play::PlayCmd

#pragma once

#include "play/model/GridData.h"
#include "play/model/TimedCmd.h"

// How the bullets of the launcher move. A bubble whose colour has left the screen
// takes one that is still there.
namespace Logic::Play::PlayCmd {

// After a shot the next bullet moves up.
class PreToUseCmd : public TimedCmd {
public:
    void OnExecute() override;
    void OnViewExecute() override;
    void OnViewUpdate() override;
    void Break() override;

private:
    bool isShootColor_ = false;  // too few bubbles are left
    int num_ = 0;                // bullets before the advance
    bool allowsShoot_ = false;   // halfway through its view, unless won bullets are still to come
    Data::Play::Grid::ElementList queue_;
};

// After a bomb or laser the bubbles stay where they are.
class PreUseChangeColorCmd : public TimedCmd {
public:
    static bool IsNeeded();  // both have a colour, and one of these is gone
    void OnExecute() override;
    void OnViewExecute() override;
};

// The player swaps them.
class PreUseSwitchCmd : public TimedCmd {
public:
    void OnExecute() override;
    void OnViewExecute() override;
};

}  // namespace Logic::Play::PlayCmd

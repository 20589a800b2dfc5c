#pragma once

#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace UI {

class GamePlayUI;

namespace GamePlay {

// What stands over the board of every level, and the surface that turns touches
// into shots. Opened once, when the game starts, and never closed: between levels
// only its content is hidden. It decides nothing. The rules post messages and it
// shows them; every touch goes to Logic::LogicManager.
class GamePlayPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;

private:
    GamePlayUI* ui_ = nullptr;
    Core::PageEvents events_;
};

}  // namespace GamePlay
}  // namespace UI

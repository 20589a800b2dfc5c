#pragma once

#include "play/flow/StateData.h"

// The states that start a level, and the short ones that a touch of the launcher starts.
namespace Logic::Play::PlayState::State {

// Clears the last level, then hands on what the next one starts with.
class ReplayGameState : public StateBase {
    void OnEnter() override;
};

class GameStartState : public StateBase {
    void OnEnter() override;
};

class GameStartEffectState : public StateBase {
    void OnEnter() override;
};

class SwitchPanelState : public StateBase {
    void OnEnter() override;
};

class SwitchItemState : public StateBase {
    void OnEnter() override;
};

// What was charged is chosen at once.
class ChargeItemState : public StateBase {
    void OnEnter() override;
};

// A special bullet from the player's stock.
class AddBulletState : public StateBase {
    void OnEnter() override;
};

class AddMoveCountState : public StateBase {
    void OnEnter() override;
};

}  // namespace Logic::Play::PlayState::State

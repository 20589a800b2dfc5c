#pragma once

#include <array>
#include <memory>

#include "core/utils/Singleton.h"
#include "play/flow/StateBase.h"

namespace Logic::Play::PlayState {

// One level as a machine of states:
//
//   start      ReplayGame, GameStart, GameStartEffect
//   a turn     Shoot, Eliminate, then the cascade: RararaEffect, RararaFall,
//              FallEffect, MoveGrid, AfterMoveGrid, BuffEffect; it begins anew
//              while elements, locks or buffs have effects due
//   its end    BeforeNextRound once for each kind of creature, with a cascade after
//              each that acted; PreToUse, GenerateRarara, AddBullet, RoundEnd, GameEnd
//   None       the player may act: Shoot, SwitchPanel, SwitchItem, ChargeItem,
//              AddItemRarara
//
// GameEnd stays when the level is over or out of moves. The command runner calls
// the current state every frame after its queues.
class PlayStateMachine : public Utils::Singleton<PlayStateMachine> {
public:
    PlayStateMachine();

    // Does nothing when the state is current and force is not set. Posts NoneStateEnter
    // with every switch to None. The state may switch on inside this call.
    void SwitchState(PlayStateType toState, StateBase::DataRef data = nullptr, bool force = false);
    void ReloadMachine();  // to None, and every state as new
    bool IsState(PlayStateType type) const { return state_ == type; }
    bool IsRunning() const { return curState_; }
    bool IsResting() const;  // only the player can go on from here
    StateBase* GetCurState() const { return curState_; }

private:
    template <class State>
    void Make(PlayStateType type);

    std::array<std::unique_ptr<StateBase>, static_cast<int>(PlayStateType::AddBullet) + 1> states_;
    PlayStateType state_ = PlayStateType::None;
    StateBase* curState_ = nullptr;  // none in None
};

}  // namespace Logic::Play::PlayState

/*
 * Owns the state objects and passes control from one to the next. SwitchState leaves the old state
 * and enters the new one within the same call, so a chain of states may run through before it
 * returns. None has no object and is announced by a message instead.
 */
#include "play/flow/PlayStateMachine.h"

#include "core/message/Messager.h"
#include "play/flow/RoundEndStates.h"
#include "play/flow/StartStates.h"
#include "play/flow/TurnStates.h"

namespace Logic::Play::PlayState {

template <class State>
void PlayStateMachine::Make(PlayStateType type) {
    states_[static_cast<int>(type)] = std::make_unique<State>();
}

// A type without a line here, such as None, keeps a null slot, and a switch to it enters no
// object.
PlayStateMachine::PlayStateMachine() {
    using namespace State;
    using enum PlayStateType;
    Make<GameStartState>(GameStart);
    Make<ShootState>(Shoot);
    Make<EliminateState>(Eliminate);
    Make<RararaEffectState>(RararaEffect);
    Make<RararaFallState>(RararaFall);
    Make<MoveGridState>(MoveGrid);
    Make<PreToUseState>(PreToUse);
    Make<GenerateRararaState>(GenerateRarara);
    Make<RoundEndState>(RoundEnd);
    Make<GameEndState>(GameEnd);
    Make<ReplayGameState>(ReplayGame);
    Make<SwitchPanelState>(SwitchPanel);
    Make<SwitchItemState>(SwitchItem);
    Make<AddMoveCountState>(AddMoveCount);
    Make<BuffEffectState>(BuffEffect);
    Make<BeforeNextRoundState>(BeforeNextRound);
    Make<AddBulletState>(AddItemRarara);
    Make<AfterMoveGridState>(AfterMoveGrid);
    Make<ChargeItemState>(ChargeItem);
    Make<FallEffectState>(FallEffect);
    Make<GameStartEffectState>(GameStartEffect);
    Make<GameAddBulletState>(AddBullet);
}

void PlayStateMachine::SwitchState(PlayStateType toState, StateBase::DataRef data, bool force) {
    // In None curState_ is null, so a second switch to None is not ignored and posts its message
    // again.
    if (toState == state_ && curState_ && !force) return;
    // Exit runs while state_ still names the old state.
    if (curState_) curState_->Exit();
    state_ = toState;
    curState_ = states_[static_cast<int>(toState)].get();
    if (toState == PlayStateType::None) {
        Message::Messager::Dispatch(Message::MessageCmd::NoneStateEnter);
    } else if (curState_) {
        curState_->Enter(std::move(data));  // may switch again: nothing may follow
    }
}

// GameEnd has an object from the constructor, so curState_ is set whenever state_ is GameEnd.
bool PlayStateMachine::IsResting() const {
    return state_ == PlayStateType::None || (state_ == PlayStateType::GameEnd && !curState_->HasNext());
}

void PlayStateMachine::ReloadMachine() {
    // Comes first, so that the current state gets its Exit before Reload resets it.
    SwitchState(PlayStateType::None);
    for (const auto& state : states_) {
        if (state) state->Reload();
    }
}

}  // namespace Logic::Play::PlayState

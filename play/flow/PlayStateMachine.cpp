#include "play/flow/PlayStateMachine.h"

#include "core/message/Messager.h"
#include "play/flow/StateData.h"

namespace Logic {

void StateBase::OnExit() {
    Play::PlayState::StateData::StateDataFactory::Push(std::exchange(stateData_, nullptr));
}

void StateBase::SwitchTo(PlayStateType state, StateData data) {
    Play::PlayState::PlayStateMachine::Instance()->SwitchState(state, std::move(data), true);
}

}  // namespace Logic

namespace Logic::Play::PlayState {

PlayStateMachine::PlayStateMachine() = default;

void PlayStateMachine::SwitchState(PlayStateType toState, StateBase::StateData data, bool force) {
    if (toState == state_ && curState_ && !force) return;
    if (curState_) curState_->OnExit();
    state_ = toState;
    curState_ = states_[static_cast<int>(toState)].get();
    if (toState == PlayStateType::None) {
        Message::Messager::Dispatch(Message::MessageCmd::NoneStateEnter);
    } else if (curState_) {
        curState_->OnEnter(std::move(data));  // may switch again: nothing may follow
    }
}

void PlayStateMachine::ReloadMachine() {
    SwitchState(PlayStateType::None);
    for (const auto& state : states_) {
        if (state) state->Reload();
    }
}

}  // namespace Logic::Play::PlayState

#include "play/flow/PlayStateMachine.h"

#include "core/message/Messager.h"

namespace Logic::Play::PlayState {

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

}  // namespace Logic::Play::PlayState

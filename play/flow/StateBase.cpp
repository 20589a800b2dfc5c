/*
 * Carries a state from entry to exit: commands run, then OnUpdate makes the switch that GoOnTo
 * named.
 */
#include "play/flow/StateBase.h"

#include <utility>

#include "play/flow/PlayStateMachine.h"
#include "play/flow/StateData.h"
#include "play/model/PlayManager.h"

namespace Logic {

using Play::PlayState::StateData::StateDataFactory;

void StateBase::Enter(DataRef data) {
    data_ = std::move(data);
    OnEnter();  // may switch on: nothing may follow
}

void StateBase::Exit() {
    StateDataFactory::Push(std::exchange(data_, nullptr));
    // The object is used again, so a choice left here would carry its next visit on.
    next_ = PlayStateType::NoTo;
    nextData_ = nullptr;
}

void StateBase::OnUpdate() {
    if (next_ == PlayStateType::NoTo || Play::PlayManager::Instance()->HasLogicCmd()) return;
    // nextData_ is copied into the call, so Exit can clear the member without losing the record.
    SwitchTo(next_, nextData_);
}

void StateBase::GoOnTo(PlayStateType state, DataRef data) {
    next_ = state;
    nextData_ = std::move(data);
}

void StateBase::SwitchTo(PlayStateType state, DataRef data) {
    Play::PlayState::PlayStateMachine::Instance()->SwitchState(state, std::move(data), true);
}

}  // namespace Logic

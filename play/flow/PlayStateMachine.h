#pragma once

#include <array>
#include <memory>

#include "core/pool/Pool.h"
#include "core/utils/Singleton.h"
#include "play/flow/PlayStateType.h"

namespace Logic::Play::PlayState::StateData {

// What a state is entered with.
class StateDataBase : public ::Pool::PoolInfo {};

}  // namespace Logic::Play::PlayState::StateData

namespace Logic {

class StateBase {
public:
    using StateData = ::Pool::Ref<Play::PlayState::StateData::StateDataBase>;

    virtual ~StateBase() = default;
    virtual void OnEnter(StateData data) { stateData_ = std::move(data); }
    virtual void OnUpdate() = 0;
    virtual void OnExit() { stateData_ = nullptr; }
    virtual void ExecutionOnAct(PlayStateOnAction) {}

protected:
    StateData stateData_;
};

}  // namespace Logic

namespace Logic::Play::PlayState {

// One level as a machine of states; see PlayStateType. The command runner calls
// the current state every frame after its queues.
class PlayStateMachine : public Utils::Singleton<PlayStateMachine> {
public:
    void SwitchState(PlayStateType toState, StateBase::StateData data = nullptr, bool force = false);
    bool IsState(PlayStateType type) const { return state_ == type; }
    StateBase* GetCurState() const { return curState_; }

private:
    std::array<std::unique_ptr<StateBase>, static_cast<int>(PlayStateType::AddBullet) + 1> states_;
    PlayStateType state_ = PlayStateType::None;
    StateBase* curState_ = nullptr;
};

}  // namespace Logic::Play::PlayState

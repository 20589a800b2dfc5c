#pragma once

#include "core/pool/Pool.h"
#include "play/flow/PlayStateType.h"

namespace Logic::Play::PlayState::StateData {

// What a state is entered with; see StateData.h.
class StateDataBase : public ::Pool::PoolInfo {};

}  // namespace Logic::Play::PlayState::StateData

namespace Logic {

// One phase of a level. On entry it gives commands to the runner, or goes on at
// once; when the runner has no logic left to do, it goes on to the next phase. It
// never waits for what is shown. There is one object for each state, used for
// every level.
class StateBase {
public:
    using StateData = ::Pool::Ref<Play::PlayState::StateData::StateDataBase>;

    virtual ~StateBase() = default;
    virtual void OnEnter(StateData data) { stateData_ = std::move(data); }
    virtual void OnUpdate() = 0;  // every frame
    virtual void OnExit();
    virtual void ExecutionOnAct(PlayStateOnAction) {}
    virtual void Reload() {}  // forgets what it kept of the last level

protected:
    // The record it was entered with, none when that is of another class.
    template <class Record>
    Record* Data() const {
        return dynamic_cast<Record*>(stateData_.Get());
    }
    // Enters the next state inside the call: nothing may follow.
    static void SwitchTo(PlayStateType state, StateData data = nullptr);

private:
    StateData stateData_;
};

}  // namespace Logic

#pragma once

#include "core/pool/Pool.h"
#include "play/flow/PlayStateType.h"

namespace Logic::Play::PlayState::StateData {

// What a state is entered with; see StateData.h.
class StateDataBase : public ::Pool::PoolInfo {};

}  // namespace Logic::Play::PlayState::StateData

namespace Logic {

// One phase of a level. On entry it looks at the board, gives commands to the
// runner and names the phase to go on to when the runner has no logic left, or
// goes on at once. It never waits for what is shown. There is one object for each
// state, used for every level.
class StateBase {
public:
    using DataRef = ::Pool::Ref<Play::PlayState::StateData::StateDataBase>;

    virtual ~StateBase() = default;
    void Enter(DataRef data);
    void Exit();
    virtual void OnUpdate();  // every frame
    virtual void ExecutionOnAct(PlayStateOnAction) {}
    virtual void Reload() {}  // forgets what it kept of the last level
    bool HasNext() const { return next_ != PlayStateType::NoTo; }

protected:
    virtual void OnEnter() = 0;

    // The record it was entered with; none when that is of another class.
    template <class Record>
    Record* Data() const {
        return dynamic_cast<Record*>(data_.Get());
    }
    const DataRef& GetData() const { return data_; }
    // When the logic of its commands is done. A state that names none stays.
    void GoOnTo(PlayStateType state, DataRef data = nullptr);
    // Inside the call: nothing may follow.
    void SwitchTo(PlayStateType state, DataRef data = nullptr);

private:
    DataRef data_, nextData_;
    PlayStateType next_ = PlayStateType::NoTo;
};

}  // namespace Logic

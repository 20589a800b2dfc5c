#pragma once

#include "engine/scene/Routine.h"
#include "play/flow/PlayStateType.h"
#include "play/model/TimedCmd.h"

namespace Logic::Play::PlayCmd {

// Adds the moves that were bought, and from the second purchase with coins on fills the
// bomb, from the third the laser too. The counters on the level's page follow.
class AddMoveCountCmd : public TimedCmd {
public:
    void Init(PlayState::StateData::AddMoveType type) { type_ = type; }
    void OnExecute() override;
    void OnViewExecute() override;
    void OnViewUpdate() override;
    void Break() override { counting_.Stop(); }  // or it would count on in the next level
    void Clear() override;

protected:
    void AddMoves(int count);
    void ShowMoves();  // one by one

private:
    static Engine::Routine CountUp(int moves, bool hasBomb, bool hasLaser);

    PlayState::StateData::AddMoveType type_{};
    int added_ = 0;
    bool hasBomb_ = false, hasLaser_ = false;  // filled
    Engine::RoutineHandle counting_;
};

// In a sign-in level an ad pays for them.
class SignAddMoveCountCmd : public AddMoveCountCmd {
public:
    void OnExecute() override;
    void OnViewExecute() override;
};

}  // namespace Logic::Play::PlayCmd

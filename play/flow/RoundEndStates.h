#pragma once

#include "play/flow/StateData.h"

// The states that close a round once the board has settled.
namespace Logic::Play::PlayState::State {

// Gears and creatures act, one kind at each entry. After a kind that did something
// the whole cascade runs before the next.
class BeforeNextRoundState : public StateBase {
    void OnEnter() override;
    void Reload() override { phase_ = 0; }
    void EndRound();

    int phase_ = 0;  // the next kind
};

// The launcher's next bullet moves up, and colours that are gone are replaced.
class PreToUseState : public StateBase {
    void OnEnter() override;
};

class GenerateRararaState : public StateBase {
    void OnEnter() override;
};

// Special bullets that were won in this round.
class GameAddBulletState : public StateBase {
    void OnEnter() override;
};

class RoundEndState : public StateBase {
    void OnEnter() override;
};

// Goes on with the next round, or ends the level, or offers more moves and waits.
// It stays until moves are bought, or a level starts.
class GameEndState : public StateBase {
    enum class Outcome { GoesOn, Offer, Over };

    void OnEnter() override;
    void ExecutionOnAct(PlayStateOnAction act) override;
    template <class Cmd>
    void End();
    void Win();
    void DropBoard();
    void Lose();
    void Leave();

    Outcome outcome_ = Outcome::Over;
};

}  // namespace Logic::Play::PlayState::State

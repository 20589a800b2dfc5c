#pragma once

#include "play/flow/StateData.h"

// The states of one turn, from the released shot until the board has settled.
namespace Logic::Play::PlayState::State {

using Data::Play::Element::ElementData;

// The bubble flies; bomb and laser go straight on to what they destroy.
class ShootState : public StateBase {
    void OnEnter() override;
    void ShootBomb(const StateData::ShootStateData& shot);
};

class EliminateState : public StateBase {
    void OnEnter() override;
    void DealRoundEffect(ElementData& bullet);
    void DealEliminateColor(const ElementData& bullet);
    void DealEliminateColor(const StateData::EliminateStateManyData& data);
    void DealEliminateBomb(const StateData::EliminateBombData& data);
    void DealEliminateLaser(const StateData::ShootStateData& shot);
};

// Runs the effects that are due, again and again, until none comes any more. Each
// burst of them has one after-step.
class RararaEffectState : public StateBase {
    void OnEnter() override;
    void Reload() override { isAfter_ = false; }

    bool isAfter_ = false;  // the after-step has run
};

// Finds what hangs on nothing, spread over three frames to keep each of them short.
class RararaFallState : public StateBase {
    void OnEnter() override { step_ = 0; }
    void OnUpdate() override;
    void Fall();

    int step_ = 0;
};

class FallEffectState : public StateBase {
    void OnEnter() override;
};

class MoveGridState : public StateBase {
    void OnEnter() override;
};

// Releases the locks that have no neighbour left.
class AfterMoveGridState : public StateBase {
    void OnEnter() override;
};

class BuffEffectState : public StateBase {
    void OnEnter() override;
};

}  // namespace Logic::Play::PlayState::State

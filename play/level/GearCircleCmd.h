#pragma once

#include "play/model/ElementKinds.h"
#include "play/model/GridData.h"
#include "play/model/TimedCmd.h"

namespace Logic::Play::PlayCmd {

// A gear turns the ring of six cells around it by one cell, with all that stands
// there. A ring that would leave the board or tear a big element apart only shakes.
// The rings of a round turn almost at once, except beside other gears or pac-men; the
// final one ends the phase.
class GearCircleCmd : public TimedCmd {
public:
    void Init(Data::Play::Element::ElementData* gear, bool isFinal);
    void OnExecute() override;
    void OnViewExecute() override;
    void Break() override;
    void Clear() override;

private:
    using Cells = Engine::OrderedMap<Data::Play::Grid::ElementRef, Utils::Hex>;

    void FindRing();
    bool CanTurn() const;
    void Turn();
    void ShowTurn(Data::Play::Element::ElementData& element, Utils::Hex cell) const;

    ::Pool::Ref<Data::Play::Element::GearData> gear_;
    bool isFinal_ = false;
    Cells ring_;                          // who turns, and the cell where it comes to stand
    Data::Play::Grid::ElementRef ghost_;  // in its cell no more, but turning with the ring
    bool canMove_ = false;
    bool waits_ = false;  // the next ring may share cells with this one
};

// A ghost whose cell was taken leaves the board.
class GhostRemoveCmd : public TimedCmd {
public:
    void OnExecute() override;
    void OnViewExecute() override;
    void Clear() override;

private:
    Data::Play::Grid::ElementRef ghost_;
};

}  // namespace Logic::Play::PlayCmd

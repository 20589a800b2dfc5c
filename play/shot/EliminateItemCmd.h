#pragma once

#include "play/effects/Blast.h"
#include "play/flow/ForbidOperateReason.h"
#include "play/shot/ShotCmd.h"

namespace Logic::Play::PlayCmd {

// What the items of the launcher do: they destroy a set of elements for one move and
// all of their energy. Distances count from the cell where the shot ends.
class EliminateItemCmd : public ShotCmd {
public:
    void Init(Data::Play::Grid::ElementSet elements, ShotPath path);
    void Clear() override;

protected:
    void Destroy(ElementData* killer, Blast passed = {});
    // Outwards from the middle, where the item is after so many seconds.
    void ShowDestroyed(float flight, ForbidOperateReason reason);

private:
    Data::Play::Grid::ElementSet elements_;
    ResultMap results_;
    bool hasEffect_ = false;  // effects are due now
};

// The bomb flies to its cell, through what lets it pass, and destroys what lies around.
class EliminateBombCmd : public EliminateItemCmd {
public:
    void OnExecute() override;
    void OnViewExecute() override;

private:
    void ShowFlight(float flight);
};

// The laser destroys what its line covers.
class EliminateLaserCmd : public EliminateItemCmd {
public:
    void OnExecute() override;
    void OnViewExecute() override;
};

}  // namespace Logic::Play::PlayCmd

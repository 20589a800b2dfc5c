#pragma once

#include "play/model/GridData.h"
#include "play/model/PlayManager.h"
#include "play/model/TimedCmd.h"

namespace Logic::Play {

// Locks in view whose neighbour cells are all empty: they hold nothing any more.
Data::Play::Grid::ElementList FindLonelyLocks();
// No buff waits, and no lock in view may still lose its last neighbour: the next shot
// may come while the board still moves.
bool IsTurnOver();

}  // namespace Logic::Play

namespace Logic::Play::PlayCmd {

// Frees elements from their locks. The hit that does it may take the element along.
class FreeLocksCmd : public TimedCmd {
public:
    void OnViewExecute() override;
    void Clear() override;

protected:
    void Free(const Data::Play::Grid::ElementList& locks);

private:
    ResultMap results_;
    int goalCount_ = 0;  // left after it
};

// Once the effects of a burst have run.
class AfterRararaEffectCmd : public FreeLocksCmd {
public:
    void OnExecute() override;
};

// Once the board has scrolled.
class AfterMoveGridCmd : public FreeLocksCmd {
public:
    void Init(Data::Play::Grid::ElementList locks) { locks_ = std::move(locks); }
    void OnExecute() override;

private:
    Data::Play::Grid::ElementList locks_;
};

}  // namespace Logic::Play::PlayCmd

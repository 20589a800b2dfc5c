#pragma once

#include "play/model/GridData.h"
#include "play/model/TimedCmd.h"

namespace Logic::Play::PlayCmd {

// Every patch of slime in view spreads onto one neighbour of any kind but the big ones.
class AllSlimeEffectCmd : public TimedCmd {
public:
    void Init(const Data::Play::Grid::ElementList&) {}  // the patches count, not the elements
    void OnExecute() override;
    void OnViewExecute() override;
    void Clear() override;

private:
    Data::Play::Grid::ElementList slimed_;
};

}  // namespace Logic::Play::PlayCmd

#pragma once

#include "play/model/GridData.h"
#include "play/model/TimedCmd.h"

namespace Logic::Play::PlayCmd {

// One spider in view jumps to a bubble that the player could clear, and leaves a
// lock on the element where it was.
class AllSpiderEffectCmd : public TimedCmd {
public:
    void Init(Data::Play::Grid::ElementList spiders) { spiders_ = std::move(spiders); }
    void OnExecute() override;
    void OnViewExecute() override;
    void Clear() override;

private:
    Data::Play::Grid::ElementList spiders_;
    Data::Play::Grid::ElementRef from_, to_;  // none when no spider jumps
};

}  // namespace Logic::Play::PlayCmd

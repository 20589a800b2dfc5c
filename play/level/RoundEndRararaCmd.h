#pragma once

#include "play/effects/PlayEffectBase.h"
#include "play/model/GridData.h"
#include "play/model/TimedCmd.h"

namespace Logic::Play::PlayCmd {

// Elements in view that change with every round: arrows and pac-men turn, bubbles and
// painters step to the next colour, smoke bars spread smoke, ghosts and puffer fish
// show themselves every other round, counted from the element's first.
class RoundEndRararaCmd : public TimedCmd {
public:
    void OnExecute() override;
    void OnViewExecute() override;
    void Clear() override;

private:
    using ElementData = Data::Play::Element::ElementData;

    bool Turn(ElementData& element);
    void SpreadSmoke(ElementData& element);
    bool Haunt(ElementData& element);

    Data::Play::Grid::ElementList turned_, haunted_;
    std::vector<::Pool::Ref<PlayEffect::PlayEffectBase>> effects_;
};

}  // namespace Logic::Play::PlayCmd

#pragma once

#include "play/model/GridData.h"
#include "play/model/PlayManager.h"
#include "play/model/TimedCmd.h"

namespace Logic::Play::PlayCmd {

// The landed bullet opens the effects of elements beside it. Most of them use it up,
// unless it has just completed a match.
class OpenEffectCmd : public TimedCmd {
public:
    void Init(Data::Play::Grid::ElementSet elements, ElementData* bullet);

    void OnExecute() override;
    void OnViewExecute() override;
    void Clear() override;

private:
    bool Open(ElementData& element);

    Data::Play::Grid::ElementSet elements_;
    ::Pool::Ref<ElementData> bullet_;
    ResultMap results_;
};

}  // namespace Logic::Play::PlayCmd

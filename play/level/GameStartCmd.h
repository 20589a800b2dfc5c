#pragma once

#include "engine/scene/Routine.h"
#include "play/model/BasePlayCmd.h"
#include "play/model/GridData.h"

namespace Logic::Play::PlayCmd {

// Starts a level without a definition: a full board of bubbles in random colours.
class GameStartCmd : public BasePlayCmd {
public:
    void OnExecute() override;
    void OnViewExecute() override;
    void OnViewUpdate() override;
    void Break() override { scroll_.Stop(); }
    void Clear() override { bubbles_.clear(); }

private:
    void FillBoard();
    void FillLauncher() const;
    Engine::Routine ScrollIn(int minLine) const;

    Data::Play::Grid::ElementList bubbles_;
    Engine::RoutineHandle scroll_;
};

}  // namespace Logic::Play::PlayCmd

#pragma once

#include "play/level/CreatureCmd.h"
#include "play/model/ElementKinds.h"
#include "play/model/PlayManager.h"

namespace Logic::Play::PlayCmd {

// All pac-men walk two steps, one after the other step by step, so that they can
// meet. They eat what stands in their way, layer by layer, and turn at the edges.
class AllPacMoveCmd : public CreatureCmd<Data::Play::Element::PacManData> {
public:
    void OnExecute() override;
    void OnViewExecute() override;
    void Clear() override;

private:
    struct Walk {
        KindRef PacMan;
        Utils::HexDir StartDir, EndDir;
        std::vector<Utils::Hex> Path;  // a cell for each step, also for one spent in place
        int Moves = 0;
        bool IsOver = false;
    };
    struct Meal {
        ElementRef Element;
        int Step;  // in which it was eaten
    };
    void TakeStep(Walk& walk);
    void MoveTo(Walk& walk, Utils::Hex cell);
    void Turn(Walk& walk, Utils::Hex outside);
    bool Eat(Walk& walk, ElementData& element);
    float ShowWalk(const Walk& walk);
    void ShowMeal(const Meal& meal);

    std::vector<Walk> walks_;
    std::vector<Meal> meals_;
    GroupIds ids_;
    int oldPuzzle_ = 0;  // event pieces collected before
};

}  // namespace Logic::Play::PlayCmd

#pragma once

#include <vector>

#include "play/level/WinProgress.h"
#include "play/shot/EliminateColorCmd.h"

// How levels are played in the market mode: simpler matches and falls, and a win that
// goes straight to the victory page. The normal game issues none of them.
namespace Logic::Play::PlayCmd {

// Several groups go at once, each from its own centre.
class MarketEliminateManyColorCmd : public EliminateManyColorCmd {};

// One group goes as a wave that runs from bubble to bubble, not as the crow flies.
class MarketEliminateColorCmd : public EliminateManyColorCmd {
public:
    void Init(const Data::Play::Grid::ElementList& elements, Utils::Hex center, Data::Play::ItemColor color);
    void OnExecute() override;
    void OnViewExecute() override;

private:
    void MeasureSteps();
    int StepsTo(Utils::Hex cell) const;

    Engine::OrderedMap<Utils::Hex, int> steps_;  // from the centre, through the group
};

// Loose clusters scatter sideways as they fall. Nothing that falls has an effect.
class MarketRararaFallCmd : public TimedCmd {
public:
    void Init(std::vector<int> linkGroups) { linkGroups_ = std::move(linkGroups); }
    void OnExecute() override;
    void OnViewExecute() override;
    void Clear() override;

private:
    std::vector<int> linkGroups_;
    Data::Play::Grid::ElementList fallen_;
    int goalCount_ = 0;
};

class MarketGameEndWinCmd : public TimedCmd {
public:
    void OnExecute() override;
    void OnViewExecute() override;

private:
    int moves_ = 0;  // left
    WinProgress::Result result_{};
};

}  // namespace Logic::Play::PlayCmd

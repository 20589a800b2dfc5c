#pragma once

#include <functional>
#include <vector>

#include "play/effects/Blast.h"
#include "play/model/GridData.h"

// What counts as a match: neighbours of one colour, enough of them within reach.
namespace Logic::Play {

constexpr int LeastMatch = 3;
constexpr int MatchScreens = 2;  // from the lowest row up; what lies higher neither counts nor goes

// The matches that the bullet completes where it has landed, one for each of its colours.
std::vector<Data::Play::Grid::ElementList> FindMatches(const ElementData& bullet);

// A group of one colour leaves the board, and what stands around it answers: clones
// turn into bubbles of the colour, ice, pots and rabbits are set off, and coins take
// a hit for every bubble that goes beside them.
class Match {
public:
    using ElementRef = ::Pool::Ref<ElementData>;
    using ItemColor = Data::Play::ItemColor;

    int Removed = 0;
    PoppedColors Colors;

    // Without a killer each bubble goes by itself. With a colour for clones nothing but these answers, and
    // they take it; else they become what went beside them.
    void Run(const std::vector<ElementRef>& group, ElementData* killer, ItemColor forClones = ItemColor::None);
    void Clear();

    // Shows it from the centre outwards, after so many seconds. Returns when the turn may go on.
    float Show(Utils::Hex center, Data::Play::ItemColor color, float delay = 0);
    using Wave = std::function<float(const ElementData&)>;  // the seconds until it has come to an element
    float Show(const Wave& wave, Data::Play::ItemColor color, float delay = 0);
    void Break();  // stops what moves

private:
    void AnswerBeside(const ElementData& gone, ItemColor forClones);
    void ReplaceClone(ElementData& clone, ItemColor color, bool isDouble, bool hadSmoke = false);
    void HitCoinsBeside(ElementData& gone);

    ResultMap results_;
    Engine::OrderedMap<ElementRef, std::vector<EliminateResult>> coins_;
    Engine::OrderedMap<ElementRef, ElementRef> clones_;  // by the bubbles that took their places
    int goalCount_ = 0;
    bool hasEffect_ = false;  // effects are due now
};

}  // namespace Logic::Play

#pragma once

#include <vector>

#include "play/effects/Blast.h"
#include "play/model/GridData.h"
#include "play/model/TimedCmd.h"

namespace Logic::Play::PlayCmd {

// Clusters that nothing holds fall off the board, for score, coins, letters and
// energy of the bomb. What has an effect of its own when it falls earns nothing here
// and is left to FallEffectCmd.
class RararaFallCmd : public TimedCmd {
public:
    void Init(std::vector<int> linkGroups, bool isGameEnd);
    void Init(Data::Play::Grid::ElementList elements, bool isGameEnd);
    void Init(ElementData& element, bool clearGhost);  // with it the board forgets its covered ghost

    void OnExecute() override;
    void OnViewExecute() override;
    void Break() override;
    void Clear() override;

private:
    using ElementRef = ::Pool::Ref<ElementData>;

    struct Earned {
        int count = 0, coins = 0;
        PoppedColors colors;
    };

    void Fall(ElementData& element, Earned& earned);
    bool LeaveToFallEffect(ElementData& element);
    void Drop(ElementData& element, bool earns = true);
    static void Earn(const ElementData& element, Earned& earned);
    float ShowFall(const ElementRef& element, int column, float delay);

    std::vector<int> linkGroups_;
    Data::Play::Grid::ElementList elements_;
    bool isGameEnd_ = false;
    bool clearGhost_ = false;
    ElementRef ghost_;  // covered by a shot, as the fall began

    // --- for the picture
    std::vector<ElementRef> fallen_;
    Engine::OrderedSet<ElementRef> idle_;  // of these: what earns nothing by itself, such as all pieces of a plank but one
    int goalCount_ = 0;
    bool isBombType_ = false;  // the launcher was in bomb mode
    bool isBombMax_ = false;   // the bomb was charged before the fall
    bool hasGuide_ = false;    // a tutorial waits for the end of the round
};

}  // namespace Logic::Play::PlayCmd

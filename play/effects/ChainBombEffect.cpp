/*
 * Runs the chain in the model: Execute takes the bomb off the board, Walk then draws a path over
 * occupied cells, and one shared Blast hits what stands on it in order. The path is complete
 * before the first hit, so no hit can change its course. chain_, isBroken_ and end_ carry the
 * outcome to ExecuteView. Walk only ever raises isBroken_, so Reset has to come between two runs.
 */
#include "play/effects/ChainBombEffect.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "core/random/RandomDefine.h"
#include "play/effects/Blast.h"
#include "play/model/ElementKinds.h"

namespace Logic::Play::PlayEffect {

using Data::Play::ElementType;
using Data::Play::Element::BulletChainBombData;
using Data::Play::Element::ChainBombData;
using Data::Play::Grid::GridData;
using Data::Random::RandomDefine;
using Utils::Hex;
using Utils::HexDirPreset;

namespace {

// The length sits in two unrelated types, one for the board and one for the bullet. Anything else
// gives 0, and Walk then stays on its first cell.
int ChainLength(const ElementData& element) {
    if (auto* bomb = dynamic_cast<const ChainBombData*>(&element)) return bomb->ChainNum;
    if (auto* bullet = dynamic_cast<const BulletChainBombData*>(&element)) return bullet->ChainNum;
    return 0;
}

bool IsWaitingChainBomb(const ElementData& element) {
    return element.GetElementType() == ElementType::ChainBomb &&
           (element.CanOpenEffectInHit() || element.CanOpenEffectInEliminate());
}

// Counts rows both above and below the lowest visible one. Were MaxLineVisible 12, the limit would
// be 13.4, so a cell 13 rows away passes and one 14 away does not.
bool IsInReach(Hex cell) {
    float rows = PlayDefine::MaxLineVisible * 1.2f - 1;
    return static_cast<float>(std::abs(cell.Z - GridData::Instance()->CurMinLine)) < rows;
}

// Only if nothing stands above does the chain turn aside, and only then down.
std::vector<Hex> FindNext(const std::vector<Hex>& way) {
    constexpr Hex Tiers[][2] = {{HexDirPreset::UpLeft, HexDirPreset::UpRight},
                                {HexDirPreset::Left, HexDirPreset::Right},
                                {HexDirPreset::DownLeft, HexDirPreset::DownRight}};
    std::vector<Hex> found;
    for (const auto& tier : Tiers) {
        for (Hex step : tier) {
            Hex cell = way.back() + step;
            const ElementData* element = ElementIn(cell);
            // The search through the way so far keeps the chain from running back, for instance
            // left and then right again for ever.
            if (!element || !IsInReach(cell) || std::find(way.begin(), way.end(), cell) != way.end()) continue;
            if (step == HexDirPreset::UpLeft && element->CanEffect()) continue;
            found.push_back(cell);
        }
        if (!found.empty()) break;
    }
    return found;
}

}  // namespace

// From the bomb's own cell.
std::vector<Hex> ChainBombEffect::Walk(int steps) {
    std::vector<Hex> way{own_->HexPos};
    for (int i = 0; i < steps; ++i) {
        std::vector<Hex> next = FindNext(way);
        if (next.empty()) {
            isBroken_ = true;
            end_ = way.back();
            break;
        }
        way.push_back(next[RandomDefine::GetPlayIndex("chainBomb", static_cast<int>(next.size()))]);
        // Stops on a chain bomb that has yet to go off, so that the unused steps can pass to it.
        if (IsWaitingChainBomb(*ElementIn(way.back()))) break;
    }
    return way;
}

void ChainBombEffect::Execute(ElementData* element) {
    int steps = ChainLength(*element);
    if (!RemoveOwn(*element, "error chainBomb")) return;

    std::vector<Hex> way = Walk(steps);
    // The way also holds the bomb's own cell, hence the 1. With 5 steps and a way of 4 cells, 3
    // steps are used and 2 are left.
    int left = steps - static_cast<int>(way.size()) + 1;
    Blast blast;
    for (Hex cell : way) {
        ElementData* target = ElementIn(cell);
        if (!target || target->CanEffect()) continue;  // set off already: it only took a step
        EliminateResult result = blast.Hit(*target, own_);
        chain_.push_back({target, result});
        auto* next = dynamic_cast<ChainBombData*>(target);
        // The exchange sets left to 0, so only one bomb inherits: with 2 left, a ChainNum of 4
        // becomes 6.
        if (next && result == EliminateResult::Effect && left > 0) next->ChainNum += std::exchange(left, 0);
    }
    blast.Settle(results_);
    // The 1 is the bomb itself, which RemoveOwn took away outside the blast.
    ScoreDestroyed(blast.Removed + 1, blast.Colors);
}

// end_ may keep its old value, as it is read only while isBroken_ is set.
void ChainBombEffect::Reset() {
    ElementEffect::Reset();
    chain_.clear();
    isBroken_ = false;
}

}  // namespace Logic::Play::PlayEffect

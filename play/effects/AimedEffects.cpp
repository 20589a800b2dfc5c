/*
 * Works out what two leaping creatures hit. FindOnWay chooses a step, follows it with ReachOf and
 * leaves the last cell in end_ for the view. The direct chain only supplies targets to
 * BlastEffect::Execute, while the octopus removes itself, paints and scores on its own.
 */
#include "play/effects/AimedEffects.h"

#include "core/random/RandomDefine.h"
#include "play/effects/Blast.h"
#include "play/effects/Paint.h"
#include "play/effects/Reach.h"
#include "play/model/ElementKinds.h"

namespace Logic::Play::PlayEffect {

using Data::Play::Element::AimedData;
using Data::Play::Element::DirectChainData;
using Data::Play::Element::OctopusData;
using Data::Random::RandomDefine;
using Utils::Hex;
using Utils::HexDirPreset;

namespace {

// Where no direction is given: towards a neighbour, searched from one drawn by chance.
// Those passed over at first are seen only above the rows that have scrolled away.
Hex FindStep(const AimedData& creature) {
    if (creature.Dir != Utils::HexDir::None) return Hex::GetDir(creature.Dir);
    constexpr int Count = static_cast<int>(HexDirPreset::Directions.size());
    int first = RandomDefine::GetPlayRandom("", 0, Count);
    // Two rounds may be needed to see each direction once: with six of them and first = 4, i runs
    // 4, 5 and then 6 to 9, which wrap to 0 to 3.
    for (int i = first; i < first + Count; ++i) {
        Hex step = HexDirPreset::Directions[i % Count];
        const ElementData* neighbor = ElementIn(creature.HexPos + step, i < Count);
        // A neighbour with an effect of its own is no reason to leap that way.
        if (neighbor && neighbor->CanDestroy && !neighbor->CanEffect()) return step;
    }
    return RandomDefine::GetPlayRandom("", 0, 100) < 50 ? HexDirPreset::UpLeft : HexDirPreset::UpRight;
}

ElementList FindOnWay(const AimedData& creature, Hex& end) {
    EffectStart start = StartOf(creature);
    start.Step = FindStep(creature);
    Reach way = ReachOf(start);
    end = way.End;
    return ElementsAt(way.Cells);
}

}  // namespace

void DirectChainEffect::Execute(ElementData* element) {
    // Any other kind is turned away here, before it is removed; the static_cast in FindTargets
    // relies on it.
    if (dynamic_cast<DirectChainData*>(element)) BlastEffect::Execute(element);
}

ElementList DirectChainEffect::FindTargets() {
    ElementList targets = FindOnWay(static_cast<AimedData&>(*own_), end_);
    std::erase_if(targets, [](const ElementRef& target) { return target->CanEffect(); });
    return targets;
}

void OctopusEffect::Execute(ElementData* element) {
    auto* octopus = dynamic_cast<OctopusData*>(element);
    if (!octopus || !RemoveOwn(*octopus, "error octopus")) return;
    ElementList targets = FindOnWay(*octopus, end_);
    std::erase_if(targets, [](const ElementRef& target) { return !target->CanDestroy; });
    Paint(targets, octopus->PaintColor, *octopus, false, results_);
    // The one is the octopus itself; painted elements are not destroyed.
    ScoreDestroyed(1);
}

}  // namespace Logic::Play::PlayEffect

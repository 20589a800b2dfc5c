/*
 * Turns a traced shot into a list of cells to mark. The bullet is first described as if it already
 * lay in the landing cell, then each neighbour that would go off is described with what it takes
 * from that bullet, and ReachOf turns these descriptions into cells. The launcher's bomb skips all
 * this and takes a plain range around its cell.
 */
#include "play/shot/AimMarks.h"

#include "core/config/CommonTable.h"
#include "play/effects/Reach.h"
#include "play/model/PlayDataDefine.h"

namespace Logic::Play {

using Data::Play::ElementType;
using Data::Play::MonsterType;
using Data::Play::PlayDataDefine;
using Data::Play::Element::ElementData;
using PlayEffect::EffectStart;
using Utils::Hex;

namespace {

// The bullet as it will lie in its cell.
EffectStart Landed(const ElementData& bullet, const ShotPath& path) {
    EffectStart start = PlayEffect::StartOf(bullet);
    start.Cell = *path.Target;
    // Other kinds keep their own colour. This one takes the colour of the element that stopped it,
    // or None when nothing coloured did.
    if (start.Kind != ElementType::BulletRainbowBomb) return start;
    const ElementData* stop = path.ColoredStop();
    start.Color = stop ? stop->Color : Data::Play::ItemColor::None;
    start.IsDoubleColor = stop && stop->IsDoubleColor;
    return start;
}

// A cover saves what it covers, and under an owl nothing goes off.
bool GoesOff(const ElementData& element) {
    return element.CanOpenEffectInHit() && !element.Forbid && element.MonsterType != MonsterType::RandomPaint &&
           !PlayDataDefine::IsHelpEliminateResult(element.CheckEliminateForBuff());
}

// The element as the bullet sets it off.
EffectStart SetOffBy(const EffectStart& bullet, const ElementData& element) {
    EffectStart start = PlayEffect::StartOf(element);
    if (start.Kind == ElementType::SameBomb) start.Color = bullet.Color;
    // The step leads from the landing cell to this neighbour, so the bullet passed in must already
    // carry the landing cell.
    if (start.Kind == ElementType::DirectChain || start.Kind == ElementType::Octopus) start.Step = start.Cell - bullet.Cell;
    return start;
}

}  // namespace

std::vector<Hex> CellsAimedAt(const ShotPath& path, const ElementData* bullet) {
    std::vector<Hex> cells;
    if (!path.Target || !bullet) return cells;
    // A cell that two effects reach is added twice; nothing here removes repeats.
    auto add = [&](const EffectStart& start) {
        for (Hex cell : PlayEffect::ReachOf(start).Cells) cells.push_back(cell);
    };
    EffectStart landed = Landed(*bullet, path);
    for (Hex cell : path.Target->GetNeighbor()) {
        const ElementData* element = PlayEffect::ElementIn(cell);
        if (element && GoesOff(*element)) add(SetOffBy(landed, *element));
    }
    add(landed);
    return cells;
}

std::vector<Hex> CellsAroundBomb(Hex target) {
    const auto* common = Config::ConfCommon::Get(0);
    // Without the common table's row the range is 0.
    std::vector<Hex> cells = target.GetRange(common ? common->BombRange : 0, false, false);
    std::erase_if(cells, [](Hex cell) { return !PlayEffect::IsCell(cell, true); });
    return cells;
}

}  // namespace Logic::Play

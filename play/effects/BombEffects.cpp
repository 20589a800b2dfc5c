/*
 * Finds and hits what lies around three kinds of bomb. Two only name their cells and leave the
 * rest to BlastEffect; the black-hole bullet has its own Execute, as it must prepare each target
 * before the hit and scores differently.
 */
#include "play/effects/BombEffects.h"

#include "play/effects/Blast.h"
#include "play/effects/Reach.h"
#include "play/model/GameDataManager.h"

namespace Logic::Play::PlayEffect {

using Data::Play::ElementState;
using Data::Play::ElementType;
using Data::Play::Game::AddScoreReason;
using Data::Play::Game::GameDataManager;
using Data::Play::Grid::GridData;
using Utils::Hex;

ElementList BoomEffect::FindTargets() { return ElementsAt(ReachOf(StartOf(*own_)).Cells); }

ElementList HexBombEffect::FindTargets() { return ElementsAt(ReachOf(StartOf(*own_)).Cells); }

// Also a ghost that the bullet covers or that stands covered beside it.
ElementList SuperBoomEffect::FindTargets() {
    const GridData& grid = *GridData::Instance();
    ElementList targets;
    auto add = [&](Hex cell) {
        if (GridData::IsCellKeyNull(grid.GetHexCellKeyAt(cell.X, cell.Y, cell.Z))) return;
        const ElementRef& ghost = grid.GhostElementData;
        // On the ghost's cell the ghost goes before whatever the grid holds there.
        ElementData* target = ghost && ghost->HexPos == cell ? ghost.Get() : grid.ElementAt(cell);
        if (target && target != own_) targets.push_back(target);
    };
    for (Hex cell : ReachOf(StartOf(*own_)).Cells) add(cell);
    // A ghost may stand on the bullet's own cell; the bullet itself is filtered out in add.
    add(own_->HexPos);
    return targets;
}

void SuperBoomEffect::Execute(ElementData* element) {
    if (!RemoveOwn(*element, options_.Error)) return;
    auto& game = *GameDataManager::Instance();
    // Read before the first hit, since the hits can raise it.
    oldPuzzle_ = game.PuzzleJigsaw;

    Blast blast;
    for (const ElementRef& target : FindTargets()) {
        target->CanDestroy = true;
        bool isArmable = target->CanOpenEffectInHit() || target->CanOpenEffectInEliminate();
        // Has to be set before the hit, which goes by the element's state.
        if (isArmable || target->IsSameElementType(ElementType::Pot)) target->ElementState = ElementState::CanEliminate;
        Record(results_, *target, blast.Hit(*target, own_, true, false));
    }
    blast.Settle(results_);
    // Five swallowed elements score as five under BlackHole; the Destroy score and its counters
    // get only the bullet.
    game.AddScore(game.CalcScore(blast.Removed, AddScoreReason::BlackHole));
    ScoreDestroyed(1);
}

}  // namespace Logic::Play::PlayEffect

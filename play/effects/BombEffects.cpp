#include "play/effects/BombEffects.h"

#include "play/effects/Blast.h"
#include "play/model/GameDataManager.h"

namespace Logic::Play::PlayEffect {

using Data::Play::ElementState;
using Data::Play::ElementType;
using Data::Play::Game::AddScoreReason;
using Data::Play::Game::GameDataManager;
using Data::Play::Grid::GridData;
using Utils::Hex;

namespace {

constexpr int HexBombRange = 3;

}  // namespace

ElementList BoomEffect::FindTargets() { return ElementsAt(own_->HexPos.GetNeighbor()); }

ElementList HexBombEffect::FindTargets() {
    ElementList targets;
    for (Hex step : Utils::HexDirPreset::Directions) {
        for (const ElementRef& target : LineFrom(own_->HexPos, step, HexBombRange).Elements) targets.push_back(target);
    }
    return targets;
}

// Also a ghost that the bullet covers or that stands covered beside it.
ElementList SuperBoomEffect::FindTargets() {
    const GridData& grid = *GridData::Instance();
    ElementList targets;
    auto add = [&](Hex cell) {
        if (GridData::IsCellKeyNull(grid.GetHexCellKeyAt(cell.X, cell.Y, cell.Z))) return;
        const ElementRef& ghost = grid.GhostElementData;
        ElementData* target = ghost && ghost->HexPos == cell ? ghost.Get() : grid.ElementAt(cell);
        if (target && target != own_) targets.push_back(target);
    };
    for (Hex cell : own_->HexPos.GetNeighbor()) add(cell);
    add(own_->HexPos);
    return targets;
}

void SuperBoomEffect::Execute(ElementData* element) {
    if (!RemoveOwn(*element, options_.Error)) return;
    auto& game = *GameDataManager::Instance();
    oldPuzzle_ = game.PuzzleJigsaw;

    Blast blast;
    for (const ElementRef& target : FindTargets()) {
        target->CanDestroy = true;
        bool isArmable = target->CanOpenEffectInHit() || target->CanOpenEffectInEliminate();
        if (isArmable || target->IsSameElementType(ElementType::Pot)) target->ElementState = ElementState::CanEliminate;
        Record(results_, *target, blast.Hit(*target, own_, true, false));
    }
    blast.Settle(results_);
    game.AddScore(game.CalcScore(blast.Removed, AddScoreReason::BlackHole));
    ScoreDestroyed(1);
}

}  // namespace Logic::Play::PlayEffect

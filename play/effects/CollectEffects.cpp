/*
 * Credits coins and puzzle pieces in GameDataManager as soon as their elements are used up, and
 * adds the score. The amounts also stay in the effect, or in results_ for the big coin, so that
 * the view phase can announce them later without asking the model.
 */
#include "play/effects/CollectEffects.h"

#include "play/effects/Blast.h"
#include "play/effects/Targets.h"
#include "play/model/ElementKinds.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataDefine.h"

namespace Logic::Play::PlayEffect {

using Data::Play::ElementState;
using Data::Play::PlayDataDefine;
using Data::Play::PuzzleType;
using Data::Play::Element::CoinData;
using Data::Play::Element::PuzzleData;
using Data::Play::Element::SevenCellCoinData;
using Data::Play::Game::GameDataManager;
using Data::Play::Grid::GridData;

void CoinEffect::Execute(ElementData* element) {
    auto* coin = dynamic_cast<CoinData*>(element);
    // Reset does not touch this field, so it is cleared here; otherwise a coin that stays would
    // show the amount of an earlier one.
    coins_ = 0;
    if (!coin || !RemoveOwn(*coin, "error coin")) return;
    coins_ = coin->Coin;
    GameDataManager::Instance()->Coins += coins_;
    ScoreDestroyed(1);
}

void SevenCellCoinEffect::Execute(ElementData* element) {
    auto* big = dynamic_cast<SevenCellCoinData*>(element);
    if (!big) return;
    RemoveOwn(*big, "error coin", true, false);
    const GridData& grid = *GridData::Instance();
    int removed = 0;
    for (const ElementRef& target : ElementsIn({grid.CurMinLine, grid.MaxLine})) {
        // The big coin has already been dealt with by RemoveOwn and must not be hit by its own
        // sweep.
        if (target == big) continue;
        target->CanDestroy = true;
        target->ElementState = ElementState::CanEliminate;
        EliminateResult result = PlayManager::Instance()->EliminateElement(*target, big, true, true, false);
        Record(results_, *target, result);
        if (PlayDataDefine::IsEliminateResult(result)) ++removed;
        if (auto* coin = dynamic_cast<CoinData*>(target.Get())) GameDataManager::Instance()->Coins += coin->Coin;
    }
    ScoreDestroyed(removed);
}

void PuzzleEffect::Execute(ElementData* element) {
    auto* piece = dynamic_cast<PuzzleData*>(element);
    // Cleared before the first return, so that no earlier type reaches the view.
    type_ = PuzzleType::None;
    if (!piece) return;
    if (piece->CanOpenEffectInHit()) piece->ElementState = ElementState::CanEffect;
    if (!RemoveOwn(*piece, "error puzzle : {0}")) return;
    type_ = piece->Puzzle;
    auto& game = *GameDataManager::Instance();
    if (type_ != PuzzleType::None) game.AddPuzzle(type_, 1);
    // Read after AddPuzzle, so that the number includes this piece.
    pieces_ = game.PuzzleJigsaw;
    ScoreDestroyed(1);
}

}  // namespace Logic::Play::PlayEffect

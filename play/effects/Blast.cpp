/*
 * Carries out hits on elements and the bookkeeping around them. Blast::Hit changes the board at
 * once but only gathers removed elements, groups and colours; Settle works through these after the
 * last hit. UseUp is for a single element and rebuilds its groups straight away. Record keeps one
 * result per element for the view.
 */
#include "play/effects/Blast.h"

#include "play/model/GameDataManager.h"
#include "play/model/PlayDataDefine.h"
#include "progress/record/AnalyzeDataManager.h"

namespace Logic::Play {

using Data::Play::ElementType;
using Data::Play::ItemColor;
using Data::Play::PlayDataDefine;
using Data::Play::Game::AddScoreReason;
using Data::Play::Game::GameDataManager;

void Record(ResultMap& results, ElementData& element, EliminateResult result) {
    if (result == EliminateResult::None) return;
    // A removal is final: a later hit on the same element must not replace it.
    if (PlayDataDefine::IsEliminateResult(results.Get(&element, EliminateResult::None))) return;
    results.Set(&element, result);
}

void PoppedColors::Add(const ElementData& element) {
    if (!element.IsSameElementType(ElementType::Color)) return;
    auto has = [&](ItemColor color) { return PlayDataDefine::HasSameColor(element.Color, color) ? 1 : 0; };
    Red += has(ItemColor::Red);
    Yellow += has(ItemColor::Yellow);
    Blue += has(ItemColor::Blue);
    Green += has(ItemColor::Green);
}

void ScoreDestroyed(int count, const PoppedColors& colors) {
    auto& game = *GameDataManager::Instance();
    game.AddScore(game.CalcScore(count, AddScoreReason::Destroy));
    Data::Analyze::AnalyzeDataManager::Instance()->UpdateForDestroy(count, colors.Red, colors.Yellow, colors.Blue, colors.Green);
}

EliminateResult UseUp(ElementData& element, bool ignoreBuff, bool dealBuff) {
    // Read while the element still stands in its cell; after the hit it may be gone.
    GroupIds ids = PlayManager::GetCellGroupIds(element);
    EliminateResult result = PlayManager::Instance()->EliminateElement(element, &element, true, ignoreBuff, dealBuff);
    if (PlayDataDefine::IsEliminateResult(result)) {
        PlayManager::ReGroup(ids);
    } else if (element.CanEffect()) {
        // Still on the board, so it is armed, and the next hit can set off its effect.
        element.ElementState = Data::Play::ElementState::CanEffectInHit;
    }
    return result;
}

EliminateResult Blast::Hit(ElementData& element, ElementData* killer, bool ignoreBuff, bool dealBuff) {
    GroupIds ids = PlayManager::GetCellGroupIds(element);
    EliminateResult result = PlayManager::Instance()->EliminateElement(element, killer, false, ignoreBuff, dealBuff);
    // An element that withstood the hit adds neither to the count nor to the groups and colours.
    if (PlayDataDefine::IsEliminateResult(result)) {
        ++Removed;
        removed_.push_back(&element);
        Regroup(ids);
        Colors.Add(element);
    }
    return result;
}

void Blast::Regroup(const GroupIds& ids) {
    for (int id : ids) groups_.Add(id);
}

void Blast::Settle(ResultMap& results) {
    // Comes before the regrouping, because it can take more elements away and the groups must be
    // built from what is left.
    PlayManager::Instance()->AfterEliminateElement(removed_, results);
    PlayManager::ReGroup(groups_);
}

}  // namespace Logic::Play

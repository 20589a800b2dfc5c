/*
 * Finds the groups that a landed bullet completes and takes a group off the board. Each removed
 * bubble first gets its answer from the cells around it, then the groups are put right, and only
 * then are coins hit, score added and goals counted. Results, coin hits and replaced clones are
 * stored on the way, and the view reads them until they are cleared.
 */
#include "play/shot/Match.h"

#include <algorithm>

#include "play/effects/Targets.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataDefine.h"
#include "play/model/PlayDataFactory.h"

namespace Logic::Play {

using namespace Data::Play;
using Game::GameDataManager;
using Grid::ElementGroupData;
using Grid::ElementList;
using Grid::GridData;
using Utils::Hex;

namespace {

template <class Visit>
void ForEachBeside(const ElementData& element, Visit visit) {
    for (Hex cell : element.HexPos.GetNeighbor()) {
        if (ElementData* beside = PlayEffect::ElementIn(cell)) visit(*beside);
    }
}

void SetOff(ElementData& element) {
    element.ElementState = ElementState::CanEffect;
    GridData::Instance()->AddEffectElement(element);
}

// The letter under the smoke is collected. False when there is no smoke.
bool TakeSmoke(ElementData& element) {
    if (element.ObstacleType != ObstacleType::Smoke) return false;
    PlayManager::Instance()->DealWord(element);
    element.SetObstacleType(ObstacleType::None);
    return true;
}

}  // namespace

std::vector<ElementList> FindMatches(const ElementData& bullet) {
    Rows rows = RowsInReach(MatchScreens);
    std::vector<ElementList> matches;
    for (const auto& [color, id] : bullet.ElementGroupId) {
        const ElementGroupData* group = GridData::Instance()->GetCellGroup(id);
        // One missing group drops the matches of the other colours as well.
        if (!group) return {};
        // Only members within reach count: a group of four with two of them higher up gives 2 and
        // is no match.
        if (group->GetCount(rows.Min, rows.Max, false) < LeastMatch) continue;
        matches.push_back(PlayEffect::MembersIn(*group, rows));
    }
    return matches;
}

void Match::Run(const ElementList& group, ElementData* killer, ItemColor forClones) {
    Blast blast;
    ElementList gone;
    for (const ElementRef& element : group) {
        // Without a killer the bubble counts as its own.
        EliminateResult result = blast.Hit(*element, killer ? killer : element.Get());
        if (PlayDataDefine::IsEliminateResult(result)) {
            AnswerBeside(*element, forClones);
            gone.push_back(element);
        }
        Record(results_, *element, result);
    }
    // What took a clone's place may have joined groups that then fell apart.
    for (const auto& [bubble, clone] : clones_) blast.Regroup(PlayManager::GetCellGroupIds(*bubble));
    // With a colour for clones the groups are put right, but nothing is added to the results and
    // no coin is hit.
    if (forClones != ItemColor::None) {
        blast.RegroupOnly();
    } else {
        blast.Settle(results_);
        // Goes bubble by bubble, so a coin that touches two removed bubbles can be hit twice.
        for (const ElementRef& element : gone) HitCoinsBeside(*element);
    }
    Removed = blast.Removed;
    Colors = blast.Colors;

    auto& game = *GameDataManager::Instance();
    game.AddScore(game.CalcScore(Removed, Game::AddScoreReason::Match));
    goalCount_ = GridData::Instance()->GetGoalCount(game.GamePlayMode);
    // Comes last, because the neighbours and coins above may have added effects to the list.
    hasEffect_ = !GridData::Instance()->ListEffect.empty();
}

void Match::AnswerBeside(const ElementData& gone, ItemColor forClones) {
    ForEachBeside(gone, [&](ElementData& beside) {
        ElementType kind = beside.GetElementType();
        if (forClones != ItemColor::None) {
            if (kind == ElementType::Clone) ReplaceClone(beside, forClones, false);
            return;
        }
        if (beside.Forbid) return;
        // The smoke is taken before the clone is replaced, so the new bubble is copied from a
        // clone without it.
        if (kind == ElementType::Clone) return ReplaceClone(beside, gone.Color, gone.IsDoubleColor, TakeSmoke(beside));
        if (beside.CanEffect()) return;
        if (kind == ElementType::Ice || kind == ElementType::Pot || kind == ElementType::Rabbit) {
            // Has to be asked before the result is chosen, since taking the smoke also clears it.
            bool hadSmoke = TakeSmoke(beside);
            SetOff(beside);
            Record(results_, beside, hadSmoke ? EliminateResult::EffectAndSmoke : EliminateResult::Effect);
        }
    });
}

void Match::ReplaceClone(ElementData& clone, ItemColor color, bool isDouble, bool hadSmoke) {
    auto& grid = *GridData::Instance();
    // The clone leaves the grid and its groups before the bubble is made, because both use the
    // same cell. Its position stays in it, and the bubble is created from that.
    PlayManager::Instance()->UpdateBeforeEliminate(clone);
    grid.RemoveElement(clone);
    grid.RemoveLinkCell(clone);
    clone.ClearEliminateGroupId();
    Record(results_, clone, hadSmoke ? EliminateResult::RemoveAndSmoke : EliminateResult::Remove);
    // The clone is off the board by now; its colour is kept for the view, which starts the bubble
    // with it.
    clone.Color = color;

    ElementRef bubble = PlayDataFactory::CreateElement(ElementType::Color, clone.PosX, clone.PosY, clone.BirthRound, color);
    bubble->CloneToColor(clone);
    bubble->IsDoubleColor = isDouble;
    grid.AddElement(*bubble, false);
    Record(results_, *bubble, EliminateResult::AddChangeColor);
    // Keyed by the bubble: Run regroups by the keys, and the view looks up the clone from the
    // bubble it is showing.
    clones_.Set(bubble, &clone);
    grid.UpdateAfterAddElement(*bubble);
}

void Match::HitCoinsBeside(ElementData& gone) {
    ForEachBeside(gone, [&](ElementData& coin) {
        // A coin that is dead or already set off takes no further hit, even when more bubbles go
        // beside it.
        if (coin.IsDead || coin.CanEffect() || !coin.IsSameElementType(ElementType::Coin)) return;
        EliminateResult result = EliminateResult::Effect;
        // The coin is asked first what a hit would do. If that helps to eliminate it, it is hit at
        // once with the bubble as killer; otherwise its effect is set off for later.
        if (PlayDataDefine::IsHelpEliminateResult(coin.CheckEliminateForBuff())) {
            result = PlayManager::Instance()->EliminateElement(coin, &gone);
        } else {
            SetOff(coin);
        }
        coins_[&coin].push_back(result);
    });
}

// The view reads all three, so this must wait until it has been shown. Run adds to them without
// emptying them first.
void Match::Clear() {
    results_.Clear();
    coins_.Clear();
    clones_.Clear();
}

}  // namespace Logic::Play

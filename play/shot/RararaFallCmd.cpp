/*
 * Takes falling clusters and single elements off the board in the model and books what they earn.
 * Fall sends each element one of two ways: LeaveToFallEffect puts it in the grid's waiting list,
 * or Drop kills and removes it and Earn counts it. Score, coins and energy are added once, after
 * both loops. The lists and flags kept in members are what the view part plays back, so they must
 * last until Clear.
 */
#include "play/shot/RararaFallCmd.h"

#include <algorithm>
#include <utility>

#include "core/log/Log.h"
#include "guide/GuideManager.h"
#include "play/model/ElementKinds.h"
#include "play/model/GameDataManager.h"
#include "play/model/PanelData.h"
#include "play/model/PlayDataDefine.h"
#include "progress/record/AnalyzeDataManager.h"

namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using Game::GameDataManager;
using Grid::GridData;

namespace {

// Whatever protects a falling element stays behind, or it would go on hanging there.
void StripCovers(ElementData& element) {
    element.SetGhost(false);
    // One call may take off a single layer, so it repeats until the result is no longer a helping
    // one.
    while (PlayDataDefine::IsHelpEliminateResult(PlayManager::Instance()->EliminateElement(element, nullptr))) {
    }
}

}  // namespace

void RararaFallCmd::Init(std::vector<int> linkGroups, bool isGameEnd) {
    linkGroups_ = std::move(linkGroups);
    isGameEnd_ = isGameEnd;
}

void RararaFallCmd::Init(Grid::ElementList elements, bool isGameEnd) {
    elements_ = std::move(elements);
    isGameEnd_ = isGameEnd;
}

void RararaFallCmd::Init(ElementData& element, bool clearGhost) {
    Init(Grid::ElementList{&element}, false);
    clearGhost_ = clearGhost;
}

void RararaFallCmd::OnExecute() {
    auto& game = *GameDataManager::Instance();
    auto& grid = *GridData::Instance();
    // Read before AddBombEnergy below: a fall that fills the bomb must still count as one that
    // began with it uncharged.
    isBombMax_ = game.IsBombEnergyMax();
    isBombType_ = Panel::PanelData::Instance()->IsBombType();
    // The command takes its own reference first, so Drop can still find the ghost after the grid
    // has forgotten it.
    ghost_ = grid.GhostElementData;
    if (clearGhost_) grid.GhostElementData = nullptr;

    Earned earned;
    for (int id : linkGroups_) {
        const auto* cluster = grid.GetLinkGroup(id);
        if (!cluster) {
            Log::D::Error("[RararaFallCmd] : error linkGroupId : {0}", id);
            continue;
        }
        for (const auto& [cell, element] : cluster->GetElements()) Fall(*element, earned);
        // The group is cleared after the walk, because cluster points into it.
        grid.ClearLinkGroup(id);
    }
    for (const ElementRef& element : elements_) Fall(*element, earned);

    game.AddScore(game.CalcScore(earned.count, Game::AddScoreReason::Fall));
    game.Coins += earned.coins;
    if (!isBombType_) game.AddBombEnergy(earned.count);
    const PoppedColors& colors = earned.colors;
    Data::Analyze::AnalyzeDataManager::Instance()->UpdateForFall(earned.count, colors.Red, colors.Yellow, colors.Blue,
                                                                 colors.Green);
    goalCount_ = grid.GetGoalCount(game.GamePlayMode);
    auto* guide = Guide::GuideManager::Instance();
    hasGuide_ = guide && guide->HasGuide(Guide::GuideCheckType::RoundEnd);
    LogicDone();
}

void RararaFallCmd::Fall(ElementData& element, Earned& earned) {
    element.LinkGroupId = -1;  // its cluster is dissolved; some elements come back to the board
    // The check for the dead makes duplicates harmless: an element listed twice, or a piece whose
    // big element has dropped already, is counted once.
    if (element.IsDead || LeaveToFallEffect(element)) return;
    Drop(element);
    PlayManager::Instance()->DealWord(element);
    Earn(element, earned);
}

bool RararaFallCmd::LeaveToFallEffect(ElementData& element) {
    if (!element.CanFallEffect(isGameEnd_)) return false;
    // Nothing is carried back to a board that is won.
    if (isGameEnd_ && element.MonsterType == MonsterType::Devil) element.SetMonsterType(MonsterType::None);
    auto& grid = *GridData::Instance();
    auto& waiting = grid.FallEffectElements;
    // An element already waiting is reported as handled, so it is neither queued twice nor dropped
    // for score.
    if (std::find(waiting.begin(), waiting.end(), &element) != waiting.end()) return true;
    // With an effect still to deal, the element is not removed from the grid here. The others, and
    // a Devil in either case, are taken off and wait only in the list.
    if (element.NeedDealEffect() && element.MonsterType != MonsterType::Devil) {
        element.ElementState = ElementState::CanEffect;
        StripCovers(element);
    } else {
        grid.RemoveElement(element);
    }
    waiting.push_back(&element);
    return true;
}

// For a big element the pieces are listed, and the exchange lets just the first one earn: of three
// pieces, the second and third go to idle_. The ghost comes in with earns false, so it is idle
// from the start. ghost_ is emptied before the recursive call, which therefore cannot repeat
// itself.
void RararaFallCmd::Drop(ElementData& element, bool earns) {
    auto& grid = *GridData::Instance();
    PlayManager::Instance()->UpdateBeforeEliminate(element);
    element.IsDead = true;
    if (element.IsBigElement()) {
        for (const auto& [key, piece] : element.Follow) {
            grid.UpdateBeforeEliminate(*piece);
            piece->IsDead = true;
            fallen_.push_back(piece);
            if (!std::exchange(earns, false)) idle_.Add(piece);
        }
    } else {
        fallen_.push_back(&element);
        if (!earns) idle_.Add(&element);
    }
    grid.RemoveElement(element);

    // A ghost that a shot has covered falls with what covers it.
    if (ghost_ && !ghost_->IsDead && ghost_->HexPos == element.HexPos) Drop(*std::exchange(ghost_, nullptr), false);
}

void RararaFallCmd::Earn(const ElementData& element, Earned& earned) {
    ++earned.count;
    if (auto* coin = dynamic_cast<const Element::CoinData*>(&element)) earned.coins += coin->Coin;
    earned.colors.Add(element);
    // What is carried inside counts in full: an element with two childless children adds 3 to the
    // count.
    for (const ElementRef& child : element.Child) Earn(*child, earned);
}

void RararaFallCmd::Clear() {
    TimedCmd::Clear();
    linkGroups_.clear();
    elements_.clear();
    fallen_.clear();
    idle_.Clear();
    // Just one Init sets this flag, so it has to be reset here; isGameEnd_ is set by all of them.
    clearGhost_ = false;
    ghost_ = nullptr;
}

}  // namespace Logic::Play::PlayCmd

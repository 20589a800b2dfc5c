/*
 * Replaces a hexagon of cells by copies of a source element. Execute picks the centre, swaps cell
 * by cell through Replace and AddCopy, and deals with the groups once the board is complete. Along
 * the way results_ gathers removed and added elements for the view, and groups_ the groups that
 * were torn. RandomHexToBadEffect picks a target first and then runs a pooled painter with that
 * target as the source.
 */
#include "play/effects/HexPainterEffect.h"

#include "core/log/Log.h"
#include "core/random/RandomDefine.h"
#include "play/effects/PlayEffectFactory.h"
#include "play/flow/LogicManager.h"
#include "play/model/GameDataManager.h"
#include "play/model/PlayDataFactory.h"

namespace Logic::Play::PlayEffect {

using Data::Play::ElementState;
using Data::Play::MonsterType;
using Data::Play::PlayDataFactory;
using Data::Play::Game::GameDataManager;
using Data::Play::Grid::GridData;
using Utils::Hex;

ElementRef HexPainterEffect::ChooseHarmful() {
    ElementList harmful, all, newborn;
    for (const ElementRef& element : ElementsIn(RowsInSight())) {
        // Copies are born in the current round, so they are not chosen while anything older is in
        // sight. This keeps one painter from covering the work of another.
        if (element->BirthRound == GameDataManager::Instance()->Round) {
            newborn.push_back(element);
            continue;
        }
        all.push_back(element);
        if (LogicManager::CheckBadForElement(*element)) harmful.push_back(element);
    }
    const ElementList& pool = !harmful.empty() ? harmful : !all.empty() ? all : newborn;
    if (pool.empty()) return nullptr;
    return pool[Data::Random::RandomDefine::GetPlayRandom("RandomOneEffect", 0, static_cast<int>(pool.size()))];
}

Hex HexPainterEffect::ChoosePos() {
    if (ElementRef chosen = ChooseHarmful()) return chosen->HexPos;
    const GridData& grid = *GridData::Instance();
    // With nothing in sight, the first empty cell of row MaxLine becomes the centre.
    for (int x = 0; x < grid.XSpan; ++x) {
        std::int64_t key = grid.GetCellKeyAt(x, grid.MaxLine);
        if (!GridData::IsCellKeyNull(key) && !grid.HasCellElement(key)) return Hex::GetHexByKey(key);
    }
    Log::D::Error("找不到位置");
    return {};
}

void HexPainterEffect::Execute(ElementData* element) {
    source_ = element;
    // Has to be read before painting, since Replace may collect further pieces.
    oldPuzzle_ = GameDataManager::Instance()->PuzzleJigsaw;
    center_ = ChoosePos();

    const GridData& grid = *GridData::Instance();
    auto paint = [&](Hex cell) {
        if (GridData::IsCellKeyNull(grid.GetHexCellKeyAt(cell.X, cell.Y, cell.Z))) return;
        ElementRef old = grid.ElementAt(cell);
        // A big element stays, and this is decided before anything is changed. Such cells and
        // those off the board get no copy, so there can be fewer than seven.
        if (old && old->IsBigElement()) return;
        if (old) Replace(*old);
        AddCopy(cell);
    };
    for (Hex cell : center_.GetNeighbor()) paint(cell);
    paint(center_);

    PlayManager::ReGroup(groups_);
    // The copies are dealt with after the last cell is filled, so that their groups are complete.
    for (const auto& [touched, result] : results_) {
        if (result == EliminateResult::AddChangeColor) GridData::Instance()->DealGroup(*touched, false);
    }
}

void HexPainterEffect::Replace(ElementData& element) {
    // Gathered first, while the element still stands in the grid with its groups.
    for (int id : PlayManager::GetCellGroupIds(element)) groups_.Add(id);
    PlayManager& rules = *PlayManager::Instance();
    rules.DealPuzzleByEliminateNoEffect(&element);
    rules.UpdateBeforeEliminate(element);
    GridData::Instance()->RemoveElement(element);
    GridData::Instance()->RemoveLinkCell(element);
    element.ClearEliminateGroupId();
    element.IsDead = true;  // what had armed it does not count any more
    // The cell's copy gets an entry of its own, so the view sees both the removal and the arrival.
    results_.Set(&element, EliminateResult::Remove);
}

void HexPainterEffect::AddCopy(Hex cell) {
    auto [x, y] = Hex::HexToVec(cell.X, cell.Y, cell.Z);
    int round = GameDataManager::Instance()->Round;
    ElementRef copy = PlayDataFactory::CreateElementByPool(source_->GetElementType(), x, y, round, source_->Color);
    // Copy would bring along the state of the source, so the copy's own is saved and put back. The
    // other values that must differ are likewise set after Copy.
    ElementState state = copy->ElementState;
    copy->Copy(*source_);
    copy->ElementState = state;
    // The birth round moves, so the ghost phase is converted below: a source born in round 3 with
    // InitGhost true has changed three times by round 6, and its copy starts with false.
    copy->BirthRound = round;
    // The source may itself have been replaced a moment ago, which marked it dead.
    copy->IsDead = false;
    copy->SetMonsterType(MonsterType::None);
    copy->SetPos(x, y);
    copy->ClearEliminateGroupId();
    copy->LinkGroupId = copy->SlimeGroupId = -1;
    // Ghosts come and go by turns, counted from the round of birth.
    copy->InitGhost = source_->InitGhost != ((round - source_->BirthRound) % 2 != 0);

    GridData& grid = *GridData::Instance();
    grid.AddElement(*copy, true);
    copy->LinkSelf = grid.IsLinkSelfCell(y);
    grid.UpdateAfterAddElement(*copy);
    results_.Set(copy, EliminateResult::AddChangeColor);
}

void HexPainterEffect::Reset() {
    source_ = nullptr;
    results_.Clear();
    groups_.Clear();
}

void RandomHexToBadEffect::Execute(ElementData* element) {
    owner_ = element;
    target_ = HexPainterEffect::ChooseHarmful();
    if (!target_) {
        Log::D::Error("找不到目标");
        return;
    }
    // For other monster types effect_ stays null, and the view shows the flight alone.
    if (element->MonsterType != MonsterType::RandomPaint) return;
    effect_ = PlayEffectFactory::Pop<HexPainterEffect>();
    // The target is what gets copied; the painter chooses the place for the copies itself.
    effect_->Execute(target_);
}

}  // namespace Logic::Play::PlayEffect

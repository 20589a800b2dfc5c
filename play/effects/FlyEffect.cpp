/*
 * Saves a falling element by giving it a new cell. Execute draws the cell and puts the element
 * into the grid at once, so the model is settled before ExecuteView lets the picture fly from
 * from_ to target_. If no cell is free, the element is marked dead and its picture drops out of
 * sight. SetMinLine has to come before Execute, since the search starts from that row and Reset
 * leaves it as it is.
 */
#include "play/effects/FlyEffect.h"

#include <algorithm>

#include "core/random/RandomDefine.h"
#include "play/effects/EffectView.h"
#include "play/effects/Targets.h"
#include "play/model/PlayDataDefine.h"
#include "play/shot/Locks.h"
#include "play/view/ElementView.h"

namespace Logic::Play::PlayEffect {

using Data::Play::Grid::GridData;
using Utils::Hex;

namespace {

constexpr int NearRows = 2;        // above the lowest
constexpr float ShortWait = 0.1f;  // when the turn goes on during the flight
constexpr float DropDepth = 20, DropTime = 1;

// A cell beside several elements is there once for each of them.
std::vector<std::int64_t> FreeCellsBeside(Rows rows) {
    const GridData& grid = *GridData::Instance();
    std::vector<std::int64_t> cells;
    for (const ElementRef& element : ElementsIn(rows)) {
        for (Hex cell : element->HexPos.GetNeighbor()) {
            std::int64_t key = grid.GetHexCellKeyAt(cell.X, cell.Y, cell.Z, true);
            // Neighbours may lie outside the grid, so the key is tested before the cell is looked
            // up.
            if (!GridData::IsCellKeyNull(key) && !grid.HasCellElement(key)) cells.push_back(key);
        }
    }
    return cells;
}

std::vector<std::int64_t> FreeCellsOfTopRow() {
    const GridData& grid = *GridData::Instance();
    std::vector<std::int64_t> cells;
    for (int x = 0; x < grid.XSpan; ++x) {
        std::int64_t key = grid.GetCellKeyAt(x, grid.MaxLine, true);
        if (!GridData::IsCellKeyNull(key) && !grid.HasCellElement(key)) cells.push_back(key);
    }
    return cells;
}

std::vector<std::int64_t> FreeCells(int minLine) {
    const GridData& grid = *GridData::Instance();
    auto top = [&](int line) { return std::min(line + PlayDefine::MaxLineVisible - 1, grid.MaxLine); };
    // Looks at three rows at most: with minLine 3, the rows 3 to 5, unless the view or the grid
    // ends sooner.
    int limit = std::min(top(minLine), minLine + NearRows);

    std::vector<std::int64_t> cells;
    for (std::int64_t key : FreeCellsBeside({minLine, limit})) {
        // Drops repeats, so that a cell beside many bubbles is not drawn more often than the
        // others.
        if (std::find(cells.begin(), cells.end(), key) == cells.end()) cells.push_back(key);
    }
    // With no free cell beside an element, the top row serves only if the rows searched reach up
    // to it.
    if (cells.empty() && limit == grid.MaxLine) cells = FreeCellsOfTopRow();
    // The last resort searches all rows in sight from the grid's lowest one.
    if (cells.empty()) cells = FreeCellsBeside({grid.MinLine, top(grid.MinLine)});
    return cells;
}

void DropOff(ElementView& view, float delay) {
    // Ends running motions, which would otherwise pull against the drop.
    view.KillTween(false);
    float bottom = view.GetNode().Position().y - DropDepth;
    // The view is removed only when the drop is over; the callback holds the element until then.
    view.SetTween(Engine::MoveYTo(view.GetNode(), bottom, DropTime / PlayViewDefine::ViewSpeed)
                      .SetDelay(delay)
                      .SetEase(Ease::InBack)
                      .OnComplete([element = view.Data] { GridView::Instance()->RemoveElement(*element); }));
}

}  // namespace

void FlyEffect::Execute(ElementData* element) {
    GridData& grid = *GridData::Instance();
    element_ = element;
    from_ = element->HexPos;
    // Asked before the element goes back, so the answer describes the board without it.
    canMove_ = grid.NeedMove() || IsTurnOver();
    if (grid.GhostElementData == element) grid.GhostElementData = nullptr;

    std::vector<std::int64_t> cells = FreeCells(minLine_);
    hasCell_ = !cells.empty();
    if (!hasCell_) {
        PlayManager::Instance()->UpdateBeforeEliminate(*element);
        element->IsDead = true;
        return;
    }
    int index = Data::Random::RandomDefine::GetPlayIndex("Fly", static_cast<int>(cells.size()));
    target_ = Hex::GetHexByKey(cells[index]);
    grid.AddElement(*element, target_.X, target_.Y, target_.Z, false, true, true);
    element->IsMoving = true;
    // Depends on the row, so it has to follow AddElement.
    element->LinkSelf = grid.IsLinkSelfCell(element->PosY);
}

float FlyEffect::ExecuteView(float delay) {
    ElementView* view = GridView::Instance()->GetElement(*element_);
    if (!view && hasCell_) {  // it comes from above the rows in sight
        view = GridView::Instance()->AddElement(*element_, true);
        // A new view would stand at the target already; it is put at the old cell so that there is
        // a way to fly.
        view->SetPositionLogic(from_.X, from_.Y, from_.Z);
    }
    if (!view) return delay;
    if (!hasCell_) {
        DropOff(*view, delay);
        return delay;
    }
    Vec3 place = Hex::GetViewPosByHex(target_.X, target_.Y, target_.Z);
    place.z = ElementView::GetZByXy(place.x, place.y);
    auto bat = Engine::Handle(dynamic_cast<View::Play::Monster::DevilView*>(view->MonsterObj.Get()));
    if (bat) {
        // Raised above the resting bubbles for the flight, and put back to RestOrder on arrival.
        view->SetLayer(InFrontOrder);
        bat->PlayFly();
    }
    view->KillTween(false);  // an earlier flight would end beside the new place
    float end = FlyTo(*view, place, delay, [view, bat] {
        if (!bat) return;
        view->SetLayer(ElementView::RestOrder);
        bat->EndFly();
    });
    bool isPacMan = Data::Play::PlayDataDefine::IsEliminateMove(*element_);
    // Holds the turn for 0.1 seconds only if it may go on meanwhile; elements for which
    // IsEliminateMove is true are waited for until they land.
    return canMove_ && !isPacMan ? delay + ShortWait : end;
}

}  // namespace Logic::Play::PlayEffect

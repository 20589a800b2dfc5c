/*
 * Works out in the logic step which elements stand around a gear and where each would come to
 * rest, and moves them in the grid if none is barred; the view step then plays the turn or a
 * shake. The steps are linked by ring_, which maps each element to its target cell and must stay
 * filled until the view has read it. canMove_ chooses the animation, and waits_ decides how long
 * the command lasts. Init has to give the gear before the logic runs. A second, smaller command
 * takes the ghost out of the grid and then its view off the board.
 */
#include "play/level/GearCircleCmd.h"

#include <algorithm>

#include "core/sound/SoundManager.h"
#include "play/effects/Targets.h"
#include "play/flow/LogicManager.h"
#include "play/model/PlayManager.h"
#include "play/view/GridView.h"
#include "play/view/PlayViewDefine.h"
#include "play/view/element/TurningViews.h"

namespace Logic::Play::PlayCmd {

using namespace Data::Play;
using Element::ElementData;
using Element::GearData;
using Grid::GridData;
using Utils::Hex;
using View::Play::GridView;
using View::Play::ItemView;
using View::Play::PlayViewDefine;
using View::Play::Element::GearView;

namespace {

constexpr float TurnTime = 0.5f;
constexpr float NextRingTime = 0.1f;             // until the next ring begins while this one still turns
constexpr float TurnAngle = 60, ShakeAngle = 6;  // degrees
constexpr float ShakePart = 0.1f;                // of the way that is barred

GridData& Grid() { return *GridData::Instance(); }

bool IsOnBoard(Hex cell) { return PlayEffect::IsCell(cell, true); }

// Two gears at a distance of 2 still share a neighbouring cell, so a search this wide finds the
// gears whose rings overlap this one.
bool IsGearNear(const ElementData& gear) {
    auto cells = gear.HexPos.GetRange(2, false, false);
    return std::any_of(cells.begin(), cells.end(), [](Hex cell) {
        ElementData* element = Grid().ElementAt(cell);
        return element && element->GetElementType() == ElementType::Gear;
    });
}

}  // namespace

void GearCircleCmd::Init(ElementData* gear, bool isFinal) {
    gear_ = dynamic_cast<GearData*>(gear);
    isFinal_ = isFinal;
}

void GearCircleCmd::Clear() {
    TimedCmd::Clear();
    gear_ = nullptr;
    ghost_ = nullptr;
    ring_.Clear();
    canMove_ = waits_ = false;
}

void GearCircleCmd::OnExecute() {
    LogicDone();
    // An earlier ring may have carried it out of view.
    if (gear_->Forbid || Grid().IsOutOfVisible(*gear_)) {
        // LogicDone has been called above, so leaving here ends the logic all the same; the empty
        // gear_ tells OnViewExecute to finish at once.
        gear_ = nullptr;
        return;
    }
    FindRing();
    canMove_ = CanTurn();
    if (canMove_) Turn();
}

void GearCircleCmd::FindRing() {
    auto turned = [this](Hex cell) {
        return gear_->IsClockWise ? cell.RotateRightAround(gear_->HexPos) : cell.RotateLeftAround(gear_->HexPos);
    };
    waits_ = isFinal_ || IsGearNear(*gear_);
    for (Hex cell : gear_->HexPos.GetNeighbor()) {
        ElementData* element = Grid().ElementAt(cell);
        if (!element) continue;
        ring_.Set(element, turned(cell));
        waits_ |= element->GetElementType() == ElementType::PacMan;
    }
    // The ghost is kept apart from the cells, so it has to be added to the ring by its distance
    // from the gear.
    const auto& ghost = Grid().GhostElementData;
    if (ghost && Hex::Distance(ghost->HexPos, gear_->HexPos) < 2) {
        ghost_ = ghost;
        ring_.Set(ghost, turned(ghost->HexPos));
    }
}

bool GearCircleCmd::CanTurn() const {
    // Only occupied cells are asked: an empty place in the ring bars nothing, and an empty ring
    // may turn. One barred element holds back the whole ring.
    for (const auto& [element, cell] : ring_) {
        if (!IsOnBoard(cell) || element->IsBigElement()) return false;
    }
    return true;
}

void GearCircleCmd::Turn() {
    // A copy, since ring_ must keep the ghost for the view. The ghost is not handed to
    // MoveElement; it only gets its new position, after its link cell has been dropped at the old
    // one.
    Cells moves = ring_;
    if (ghost_) {
        moves.Remove(ghost_);
        Grid().RemoveLinkCell(*ghost_);
        ghost_->SetHexPos(*ring_.Find(ghost_));
    }
    Grid().MoveElement(moves);
}

void GearCircleCmd::OnViewExecute() {
    if (!gear_) return Done();
    during_ = TurnTime / PlayViewDefine::ViewSpeed;
    if (auto* view = GridView::Instance()->GetElement<GearView>(*gear_)) {
        float side = gear_->IsClockWise ? -1 : 1;
        if (canMove_) view->Rotate(side * TurnAngle, during_, false);
        else view->Rotate(-side * ShakeAngle, during_ * 0.5f, true);
        Sound::SoundManager::Instance()->PlaySound(Sound::SoundIndex::ElementGear);
    }
    for (const auto& [element, cell] : ring_) ShowTurn(*element, cell);
    // The tweens have been given the full time by now, so cutting during_ here shortens the
    // command and not the turn.
    if (!waits_) {
        during_ = NextRingTime;
        return;
    }
    LogicManager::Instance()->ForbidOperateFor(ForbidOperateReason::Effect, during_);
}

void GearCircleCmd::ShowTurn(ElementData& element, Hex cell) const {
    auto& board = *GridView::Instance();
    auto* view = board.GetElement(element);
    if (!view && canMove_) view = board.AddElement(element, true);
    if (!view) return;
    view->KillTween(!canMove_);  // what still shakes from the shot goes back to its place
    Engine::Vec2 place = Hex::GetViewPosByHex(cell.X, cell.Y, cell.Z);
    auto [column, row] = Hex::HexToVec(cell.X, cell.Y, cell.Z);
    if (canMove_) {
        // The tween may outlast this command, so the callback holds its own element reference and
        // row, and nothing of the command.
        view->SetTween(Engine::MoveLocalTo(view->GetNode(), {place, ItemView::CalcZ(column, row)}, during_)
                           .SetEase(Engine::Ease::InBack)
                           .OnComplete([element = Grid::ElementRef(&element), row] {
                               auto& board = *GridView::Instance();
                               if (board.IsOutOfVisibleLine(row)) board.RemoveElementView(*element);
                           }));
    } else {
        // For a target 40 units off this is 4 units there and back, in two loops of 0.25 seconds
        // each at a view speed of 1.
        Engine::Vec3 barred = Engine::Mix(view->GetNode().LocalPosition(), Engine::Vec3{place, 0}, ShakePart);
        view->SetTween(Engine::MoveLocalTo(view->GetNode(), barred, during_ * 0.5f).SetLoops(2, true));
    }
}

void GearCircleCmd::Break() {
    for (const auto& [element, cell] : ring_) {
        if (auto* view = GridView::Instance()->GetElement(*element)) view->KillTween(false);
    }
}

// Needs a ghost in the grid. The exchange leaves this command holding it, so that the view step
// can still find its view.
void GhostRemoveCmd::OnExecute() {
    ghost_ = std::exchange(Grid().GhostElementData, nullptr);
    PlayManager::Instance()->UpdateBeforeEliminate(*ghost_);
    LogicDone();
}

void GhostRemoveCmd::OnViewExecute() {
    during_ = TurnTime / PlayViewDefine::ViewSpeed;
    if (GridView::Instance()->GetElement(*ghost_)) GridView::Instance()->RemoveElement(*ghost_);
}

void GhostRemoveCmd::Clear() {
    TimedCmd::Clear();
    ghost_ = nullptr;
}

}  // namespace Logic::Play::PlayCmd

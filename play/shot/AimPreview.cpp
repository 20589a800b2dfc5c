/*
 * Each drag handler traces the shot anew into the shared path_ and then draws from it, so the
 * trace has to come first. The handlers differ in what they add to the line: a normal shot also
 * turns creatures and marks effect cells, bomb and laser mark their own ranges, and the guide
 * draws nothing but the line.
 */
#include "play/effects/Targets.h"
#include "play/flow/LogicManager.h"
#include "play/model/PanelData.h"
#include "play/shot/AimMarks.h"
#include "play/view/GridView.h"
#include "play/view/element/TurningViews.h"

// What the aim shows while the finger moves: the way of the shot, where it lands, and
// the cells that its effects would reach.
namespace View::Play {

using namespace Data::Play;
using Data::Play::Panel::PanelData;
using Engine::Vec3;
using Logic::Play::ShotPath;
using Logic::Play::ShotTracer;
using Utils::Hex;

namespace {

constexpr float PassedAlpha = 0.5f;

// The line of the path lies in the world then.
void Trace(Vec3 touchPos, Vec3 startPos, ShotPath& path, bool canReflect = true) {
    // Only the line points are converted, since they go straight to drawing. Target stays a board
    // cell, which the neighbour and range lookups need.
    ShotTracer::GetTargetCell(touchPos, startPos, path, canReflect, true);
    for (Vec3& point : path.LinePoints) point = GridView::Instance()->GetWorldPos(point);
}

}  // namespace

void GridView::ShowWay(ItemColor color) {
    DrawLine(path_.LinePoints, color);
    ShowFade(path_.Passed, PassedAlpha);
    if (path_.Target) {
        ShowTarget(*path_.Target, color);
    } else {
        // The marker may still be on from the previous drag.
        target_->GetNode().SetActive(false);
    }
}

void GridView::DragOnScreen(Vec3 touchPos, Vec3 startPos) {
    Trace(touchPos, startPos, path_);
    ShowWay(PanelData::Instance()->GetUseRararaColor());
    if (!path_.Target) {
        HideTargetRange();
        return CalmDistantAimed(std::nullopt);
    }
    Hex target = *path_.Target;
    Logic::LogicManager::Instance()->CheckShootHelp(startPos, touchPos, target);

    for (Hex cell : target.GetNeighbor()) {
        const ElementData* element = Logic::Play::PlayEffect::ElementIn(cell);
        if (!element || !element->CanOpenEffectInHit() || element->Forbid) continue;
        // The direction runs from the landing cell out to the creature. Elements whose view is not
        // an AimedView yield null here and stay as they are.
        if (auto* creature = GetElement<Element::AimedView>(*element)) TurnToAim(*creature, Hex::GetDir(cell - target));
    }
    ShowTargetRange(Logic::Play::CellsAimedAt(path_, PanelData::Instance()->GetUseRarara()));
    CalmDistantAimed(target);
}

void GridView::DragOnScreenForBomb(Vec3 touchPos, Vec3 startPos) {
    Trace(touchPos, startPos, path_);
    ShowWay(ItemColor::None);
    // With no landing cell an empty list is shown, so no bomb range is asked for a missing target.
    ShowTargetRange(path_.Target ? Logic::Play::CellsAroundBomb(*path_.Target) : std::vector<Hex>{});
}

void GridView::DragOnScreenForLaser(Vec3 touchPos, Vec3 startPos) {
    // The line is traced without reflection. The marked cells come from a trace of their own with
    // the same two points, not from path_.
    Trace(touchPos, startPos, path_, false);
    DrawLine(path_.LinePoints, ItemColor::None);
    ShowTargetRange(ShotTracer::GetTargetCellForLaser(touchPos, startPos));
}

void GridView::DragOnScreenForGuide(Vec3 touchPos, Vec3 startPos) {
    Trace(touchPos, startPos, path_);
    const ElementData* bullet = PanelData::Instance()->GetUseRarara();
    // A special bullet, or none at all, gets a line without colour; only a Color element lends its
    // own.
    bool isBubble = bullet && bullet->IsSameElementType(ElementType::Color);
    DrawLine(path_.LinePoints, isBubble ? bullet->Color : ItemColor::None);
}

void GridView::ShowHelpLineForGuide(Vec3 touchPos, Vec3 startPos) {
    Trace(touchPos, startPos, path_);
    DrawHelpLine(path_.LinePoints);
}

}  // namespace View::Play

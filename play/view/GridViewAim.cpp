/*
 * Shows the result of an aim: the line, the target and range markers, faded elements and creatures
 * turned towards it. The calls that draw can be repeated without hiding first, because each
 * replaces what it drew before. HideLine puts back everything except the help line, which has a
 * node and an end of its own. InitTargetPos must have run before, as it makes the target and the
 * pattern for the range markers.
 */
#include "core/message/Messager.h"
#include "core/utils/TransformExtension.h"
#include "play/view/GameViewFactory.h"
#include "play/view/GridView.h"
#include "play/view/element/TurningViews.h"

// What the aim shows. It is drawn anew whenever the finger moves, so pieces and
// markers are kept and only placed again.
namespace View::Play {
namespace {

using Logic::Play::PlayDefine;

// The numbers interlock across files: the line's 202 is just above the tile's 201, the markers'
// 206 lies between the line and its effects, and the effect holder's 240 is above them all.
constexpr int LineOrder = 202, LineEffectOrder = 208;
constexpr int MarkerOrder = 206;
constexpr std::size_t FirstPieces = 4;

}  // namespace

void GridView::InitTargetPos() {
    Engine::Node& holder = GetHolder(HolderId::TargetPos);
    target_ = &GameViewFactory::Create<TargetView>("TargetView", &holder);
    target_->SetLayer(MarkerOrder);
    target_->GetNode().SetActive(false);

    auto& range = GameViewFactory::Create<Engine::SpriteRenderer>("RangeView", &holder);
    range.SetLayer(Engine::Layer::Play);
    range.SetOrder(MarkerOrder);
    range_ = &range.GetNode();
    range_->SetActive(false);

    // Makes pieces 0 to 3 ahead of the first aim. The help line gets none until it is drawn, which
    // HideHelpLine relies on.
    line_.PieceAt(FirstPieces - 1);
}

LineView& GridView::AimLine::PieceAt(std::size_t index) {
    while (pieces.size() <= index) {
        // Piece 0 is the one from the template; the later ones are copies of it under the same
        // node.
        LineView* made = pieces.empty() ? piece.Get() : Engine::Node::Copy(piece->GetNode(), node.Get())->Get<LineView>();
        made->SetLayer(LineOrder, LineEffectOrder);
        made->GetNode().SetActive(false);
        pieces.push_back(made);
    }
    return *pieces[index];
}

void GridView::AimLine::Draw(std::span<const Vec3> points, ItemColor color) {
    // The size is unsigned, so taking 1 from an empty span would wrap to a huge count. Three
    // points give two pieces, with a corner on the first only; a single point hides them all.
    std::size_t count = points.empty() ? 0 : points.size() - 1;
    for (std::size_t i = 0; i < count; ++i) {
        LineView& laid = PieceAt(i);
        laid.Lay(points[i], points[i + 1]);
        laid.SetColor(color);
        laid.SetCornerActive(i + 1 < count);
        laid.GetNode().SetActive(true);
    }
    for (std::size_t i = count; i < pieces.size(); ++i) pieces[i]->GetNode().SetActive(false);
}

void GridView::DrawLine(std::span<const Vec3> points, ItemColor color) {
    line_.node->SetActive(true);
    line_.Draw(points, color);
}

void GridView::DrawHelpLine(std::span<const Vec3> points) {
    helpLine_.node->SetActive(true);
    helpLine_.Draw(points, ItemColor::None);
}

void GridView::PlaceMarker(Engine::Node& marker, Utils::Hex cell) {
    Engine::Vec2 place = Utils::Hex::GetViewPosByHex(cell.X, cell.Y, cell.Z);
    // Depth grows to the right and shrinks upwards, so neighbouring markers do not share one: (3,
    // 20) gives 0.0083 and (3, 10) gives 0.0093, which puts the upper one nearer to the player.
    marker.SetLocalPosition({place.x, place.y, (place.x + (100 - place.y)) * 0.0001f});
    Utils::TransformExtension::SetScaleXY(marker, PlayDefine::RararaScale, PlayDefine::RararaScale);
    marker.SetActive(true);
}

void GridView::ShowTarget(Utils::Hex cell, ItemColor color) {
    PlaceMarker(target_->GetNode(), cell);
    target_->SetColor(color);
    // Sent after the marker is placed, because the message carries its world position.
    Message::Messager::Dispatch(Message::MessageCmd::ShowTargetAngleInfo, cell, target_->GetNode().Position());
}

void GridView::ShowTargetRange(std::span<const Utils::Hex> cells) {
    for (std::size_t i = 0; i < cells.size(); ++i) {
        // Markers in use are moved first, then free ones taken, then range_ copied. Going from 7
        // cells to 4 moves four and lets TrimRanges put three aside.
        if (i == ranges_.size()) {
            Engine::Node* marker = freeRanges_.Pop();
            ranges_.push_back(marker ? marker : Engine::Node::Copy(*range_, range_->Parent()));
        }
        PlaceMarker(*ranges_[i], cells[i]);
    }
    TrimRanges(cells.size());
}

void GridView::TrimRanges(std::size_t count) {
    while (ranges_.size() > count) {
        ranges_.back()->SetActive(false);
        freeRanges_.Push(ranges_.back());
        ranges_.pop_back();
    }
}

void GridView::HideTargetRange() { TrimRanges(0); }

void GridView::ShowFade(std::span<const ElementRef> elements, float alpha) {
    // Elements faded by the last aim but absent from the new list would otherwise stay faded.
    HideFade();
    for (const ElementRef& element : elements) {
        ElementView* view = GetElement(*element);
        if (!view) continue;
        view->Fade(alpha);
        faded_.push_back(view);
    }
}

void GridView::HideFade() {
    for (auto& view : faded_) {
        // The handle may be empty by now, as a view can go away while it is faded.
        if (view) view->ResetCanvasGroup();
    }
    faded_.clear();
}

void GridView::TurnToAim(Element::AimedView& view, Utils::HexDir dir) {
    view.RotateDir(dir, Element::AimedView::RotateTime, false, false);
    // Listed once however often the finger moves, so that HideLine turns it back once.
    if (std::ranges::find(aimed_, Engine::Handle<Element::AimedView>(&view)) == aimed_.end()) aimed_.push_back(&view);
}

void GridView::CalmDistantAimed(std::optional<Utils::Hex> target) {
    for (auto& view : aimed_) {
        // A distance of 0 or 1 spares the target cell and its neighbours; without a target all are
        // turned back. They stay in aimed_, so HideLine still covers them.
        if (!view || !view->Data || (target && target->DistanceTo(view->Data->HexPos) <= 1)) continue;
        view->RotateDir(view->Data->InitDir, Element::AimedView::RotateTime, false, true);
    }
}

void GridView::HideLine() {
    for (auto& view : aimed_) {
        if (view && view->Data) view->RotateDir(view->Data->InitDir, Element::AimedView::RotateTime, false, false);
    }
    aimed_.clear();
    // Only the node is switched off; the pieces keep their own state, and the next DrawLine sets
    // them anew.
    line_.node->SetActive(false);
    target_->GetNode().SetActive(false);
    HideTargetRange();
    HideFade();
}

void GridView::HideHelpLine() {
    // No pieces means that the help line was never drawn, so there is nothing to hide. Reload may
    // call this before any aim.
    if (!helpLine_.pieces.empty()) helpLine_.node->SetActive(false);
}

}  // namespace View::Play

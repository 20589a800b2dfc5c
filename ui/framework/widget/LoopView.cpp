/*
 * Serves a long list with a few cells that change rows as the content scrolls. Drag, wheel, glide
 * and jumps all end in SetContentAnchoredPosition, which moves the content, works out
 * currentIndex_ from its place and lets UpdateItemList turn the cells until previousIndex_ has
 * caught up. Initialize must come first, as it stores the setup and the cell count that the rest
 * relies on. The horizontal and vertical lists supply the arithmetic of their axis.
 */
#include "ui/framework/widget/LoopView.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Smooth.h"
#include "engine/time/Clock.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/UiRect.h"

using Engine::PointerButton;
using Engine::PointerEvent;

namespace UI::Extension::LoopView {
namespace {

constexpr float SlowestGlide = 1;  // units a second; below it the list rests
constexpr float SmallestMove = 1e-5f;
constexpr float Touching = 0.1f;  // a content this near its edge lies on it, and glides from there again

// The pull beyond an edge grows ever slower and never passes the length of the window.
float Rubber(float offset, float length, float multiple) {
    // Also avoids 0 / 0 for a window without length. With a length of 100 and a multiple of 1, a
    // pull of 100 gives about 35, and one of 1000 about 85.
    if (offset == 0) return 0;
    return std::copysign((1 - 1 / (std::abs(offset) * 0.55f / length + 1)) * length, offset) * multiple;
}

// How far a content that was moved must go back for its low end, or else its high end, to lie on the window's.
float BackToHigh(float viewLow, float viewHigh, float low, float high) {
    // The high end is tested first: a window from 0 to 100 and a content from -250 to 80 give 20.
    return high < viewHigh ? viewHigh - high : low > viewLow ? viewLow - low : 0;
}
float BackToLow(float viewLow, float viewHigh, float low, float high) {
    // Here the low end is tested first: the same window and a content from 30 to 400 give -30.
    return low > viewLow ? viewLow - low : high < viewHigh ? viewHigh - high : 0;
}

}  // namespace

// --- The content

void LoopView::Initialize(LoopViewSetup setup) {
    Engine::UiRect::Settle();
    // The old cells go back while setup_ still holds the DeleteItem that belongs to them.
    ClearItemList();
    setup_ = std::move(setup);
    TotalCount = setup_.TotalCount;
    int count = setup_.ViewCount == -1 ? InternalCalculateViewItemCount() + setup_.ViewCountOffset : setup_.ViewCount;
    // Never more cells than rows, which keeps the upper bound in FirstIndex from falling below 0.
    viewItemCount_ = std::min(count, TotalCount);
    Content->Rect()->SetSizeDelta(InternalCalculateContentSize());
    UpdateBounds();

    canDrag_ = true;
    dragging_ = false;
    velocity_ = prevPosition_ = {};
    currentIndex_ = previousIndex_ = FirstIndex(setup_.Index);
    isInit_ = true;
    FillItemList();
}

void LoopView::DeInitialize() {
    if (!std::exchange(isInit_, false)) return;
    ClearItemList();
}

// With 100 rows and 8 cells, row 97 gives 92, so the last cell shows row 99.
int LoopView::FirstIndex(int index) const { return std::clamp(index, 0, TotalCount - viewItemCount_); }

int LoopView::CountFor(float windowLength, float step) const {
    float cells = windowLength / step, whole = std::ceil(cells);
    // A window of 5.2 cells gets 6, as 5.9 stays below 6; one of 5.5 gets 7, and one of exactly 5
    // gets 6.
    return static_cast<int>(whole) + (cells + 0.7f > whole ? 1 : 0);
}

void LoopView::SetCurrentIndex(int index) {
    constexpr int Beyond = 3;  // rows past the last possible first one
    int first = currentIndex_ = previousIndex_ = FirstIndex(index);
    FillItemList();
    // With 100 rows and 8 cells, row 97 fills the cells from 92 on and then moves the content to
    // row 95. If that is past the edge, Glide brings it back.
    if (first + Beyond < index) SetContentAnchoredPosition(InternalCalculatePositionWithIndex(first + Beyond));
}

// --- Cells

void LoopView::ClearItemList() {
    // The list is emptied before the first DeleteItem runs, so a callback that asks for cells
    // finds none that are on their way out.
    for (const ItemEntity& entity : std::exchange(itemList_, {})) {
        if (setup_.DeleteItem) setup_.DeleteItem(entity.Item);
    }
}

void LoopView::FillItemList() {
    ClearItemList();
    for (int i = 0; i < viewItemCount_; ++i) {
        itemList_.push_back(InternalCreateItem(currentIndex_ + i));
        InternalUpdateItem(itemList_.back(), currentIndex_ + i);
    }
    SetContentAnchoredPosition(InternalCalculatePositionWithIndex(currentIndex_));
}

void LoopView::UpdateItemList() {
    if (itemList_.empty()) return;  // a drag may end after the list has been given back
    // Pulled past an edge, currentIndex_ can be -1 or too high; the clamp keeps a row for each
    // cell.
    int first = FirstIndex(currentIndex_);
    // With 8 cells on rows 0 to 7 and a new first row 2, the cell of row 0 goes to the back and
    // shows row 8, then that of row 1 shows row 9. A far move passes through each row between.
    while (previousIndex_ < first) {
        std::rotate(itemList_.begin(), itemList_.begin() + 1, itemList_.end());
        InternalUpdateItem(itemList_.back(), previousIndex_++ + viewItemCount_);
    }
    while (previousIndex_ > first) {
        std::rotate(itemList_.begin(), itemList_.end() - 1, itemList_.end());
        InternalUpdateItem(itemList_.front(), --previousIndex_);
    }
}

LoopView::ItemEntity LoopView::InternalCreateItem(int index) {
    // Called without a test, so CreateItem must be set and must return a node.
    LoopViewItem item = setup_.CreateItem(index);
    item.Obj->SetParent(Content.Get());
    item.Obj->Rect()->SetAnchors(ItemAnchor());
    return {item};
}

void LoopView::InternalUpdateItem(ItemEntity& entity, int index) {
    // A cell already on this row is not told again, so changed data needs a fresh fill, as
    // SetCurrentIndex does. New cells start at -1 and always pass.
    if (entity.Index == index) return;
    entity.Index = index;
    entity.Item.Obj->Rect()->SetAnchoredPosition(InternalGetItemPosition(index));
    if (setup_.UpdateItem) setup_.UpdateItem(index, entity.Item);
}

const LoopViewItem* LoopView::GetLoopViewItemByIndexInView(int index) const {
    // The cells hold consecutive rows, so the distance from the first one is the place. The
    // pointer returned goes into itemList_ and is good only until the cells next turn or are
    // refilled.
    int place = itemList_.empty() ? -1 : index - itemList_.front().Index;
    bool isShown = place >= 0 && place < static_cast<int>(itemList_.size());
    return isShown ? &itemList_[static_cast<std::size_t>(place)].Item : nullptr;
}

// --- Moving

Vec2 LoopView::ContentPosition() const { return Content->Rect()->AnchoredPosition(); }

void LoopView::SetVelocity(Vec2 velocity, float speed) {
    velocity_ = velocity;
    // While the list glides this has no effect: speed_ only smooths the velocity measured during a
    // drag.
    speed_ = speed;
}

void LoopView::SetContentAnchoredPosition(Vec2 position) {
    position = InternalKeepAcross(position);
    if ((position - ContentPosition()).Length() < SmallestMove) return;
    Content->Rect()->SetAnchoredPosition(position);
    // The page hears of the move before the cells have turned, so the item list still shows the
    // old rows here.
    if (setup_.OnPositionChange) setup_.OnPositionChange(position);
    UpdateBounds();
    currentIndex_ = InternalCalculateIndex(position);
    UpdateItemList();
}

void LoopView::UpdateBounds() {
    viewBounds_ = Viewport->Rect()->LocalRect();
    auto corners = Content->Rect()->WorldCorners();
    Vec2 a = Viewport->ToLocal(corners[0]).XY(), b = Viewport->ToLocal(corners[2]).XY();
    Vec2 low{std::min(a.x, b.x), std::min(a.y, b.y)}, high{std::max(a.x, b.x), std::max(a.y, b.y)};

    // A content shorter than the window counts as long as it, and keeps the end at which its pivot stands.
    Vec2 spare{std::max(0.0f, viewBounds_.width - (high.x - low.x)), std::max(0.0f, viewBounds_.height - (high.y - low.y))};
    Vec2 pivot = Content->Rect()->Pivot();
    // A content from 40 to 100 with its pivot at 1, in a window of 100, has 40 to spare and counts
    // as 0 to 100, so nothing pulls it away.
    contentBounds_ = {low.x - spare.x * pivot.x, low.y - spare.y * pivot.y, high.x - low.x + spare.x, high.y - low.y + spare.y};
}

void LoopView::OnBeginDrag(PointerEvent& event) {
    if (event.Button != PointerButton::Primary || !IsActive() || !canDrag_) return;
    UpdateBounds();
    pointerStart_ = Engine::EventSystem::ToLocal(*Viewport->Rect(), event.Position).value_or(Vec2{});
    // The drag is reckoned from this start and not from frame to frame, so the rubber's share
    // doesn't pile up.
    contentStartPosition_ = ContentPosition();
    dragging_ = true;
    if (setup_.OnDragBegin) setup_.OnDragBegin();
}

void LoopView::SetCanDrag(bool can) {
    canDrag_ = can;
    if (!can) dragging_ = false;  // it glides on, and what the finger still does is not for it
}

void LoopView::OnDrag(PointerEvent& event) {
    if (!dragging_ || event.Button != PointerButton::Primary || !IsActive()) return;
    if (auto finger = Engine::EventSystem::ToLocal(*Viewport->Rect(), event.Position)) FollowFinger(*finger);
}

void LoopView::OnEndDrag(PointerEvent& event) {
    if (event.Button != PointerButton::Primary || !dragging_) return;
    auto finger = Engine::EventSystem::ToLocal(*Viewport->Rect(), event.Position);
    if (!finger) return;
    FollowFinger(*finger);
    dragging_ = false;
    if (setup_.OnDragEnd) setup_.OnDragEnd();
}

// While the player may not drag it, what moves it does so on purpose.
bool LoopView::OnCatch() { return canDrag_ && std::exchange(velocity_, {}).Length() > SlowEnoughToHit; }

void LoopView::OnWheel(Vec2 pulled) {
    if (!canDrag_ || !IsActive()) return;
    StopMotion();
    UpdateBounds();
    // The whole offset is added, so the wheel stops at the edge and doesn't give way like a drag.
    SetContentAnchoredPosition(ContentPosition() + pulled + InternalCalculateOffset(viewBounds_, contentBounds_, pulled));
}

void LoopView::FollowFinger(Vec2 finger) {
    UpdateBounds();
    Vec2 moved = finger - pointerStart_;
    Vec2 position = contentStartPosition_ + moved;
    Vec2 offset = InternalCalculateOffset(viewBounds_, contentBounds_, position - ContentPosition());
    if (setup_.OnDrag) setup_.OnDrag(moved, offset);
    Vec2 givesWay{Rubber(offset.x, viewBounds_.width, setup_.RubberMultiple),
                  Rubber(offset.y, viewBounds_.height, setup_.RubberMultiple)};
    // Position plus offset lies on the edge, and givesWay has the sign of the offset, so taking it
    // off leaves the content a little beyond.
    SetContentAnchoredPosition(position + offset - givesWay);
}

void LoopView::OnLateUpdate() {
    float seconds = Engine::Clock::UnscaledFrameTime();
    if (!IsActive() || seconds <= 0) return;
    UpdateBounds();
    if (!dragging_) {
        Glide(seconds);
    } else if (inertia_) {
        Vec2 now = (ContentPosition() - prevPosition_) / seconds;
        // At 0.02 s a frame and a speed_ of 0.1, a fifth of the new velocity is mixed in, so one
        // uneven frame hardly shows in the glide.
        velocity_ = Mix(velocity_, now, Engine::Clamp01(seconds / speed_));
    }
    // Noted in gliding frames too, or the first frame of a drag would count all the way since the
    // last one as speed.
    prevPosition_ = ContentPosition();
    TellSpeed();
}

void LoopView::Glide(float seconds) {
    Vec2 offset = InternalCalculateOffset(viewBounds_, contentBounds_, {});
    if (offset == Vec2{} && velocity_ == Vec2{}) return;
    Vec2 position = ContentPosition();
    for (float Vec2::*axis : {&Vec2::x, &Vec2::y}) {
        float& velocity = velocity_.*axis;
        if (std::abs(offset.*axis) > Touching) {
            const float edge = position.*axis + offset.*axis;
            position.*axis = Engine::SmoothDamp(position.*axis, edge, velocity, Elasticity, seconds);
            // SmoothDamp only creeps up to its goal, so the last stretch is skipped and the spring
            // comes to an end.
            if (std::abs(edge - position.*axis) <= Touching) {
                position.*axis = edge;
                velocity = 0;
            }
            continue;
        }
        // The power of the frame time makes the slowing independent of the frame rate: two frames
        // of 0.01 s leave as much as one of 0.02 s.
        velocity *= inertia_ ? std::pow(decelerationRate_, seconds) : 0;
        if (std::abs(velocity) < SlowestGlide) velocity = 0;
        position.*axis += velocity * seconds;
    }
    SetContentAnchoredPosition(position);
}

void LoopView::TellSpeed() {
    if (setup_.HighSpeedLimit <= 0) return;
    bool isHigh = std::abs(velocity_.x + velocity_.y) > setup_.HighSpeedLimit;
    // Only a change of state is told, not each fast frame.
    if (std::exchange(wasInHighSpeed_, isHigh) == isHigh) return;
    const auto& tell = isHigh ? setup_.GotoHighSpeed : setup_.GotoLowSpeed;
    if (tell) tell(dragging_);
}

// --- The two axes. Where they differ in more than direction, the pages' templates count on it.

int HorizontalLoopView::InternalCalculateViewItemCount() const { return CountFor(GetNode().Rect()->Width(), Step()); }

Vec2 HorizontalLoopView::InternalGetItemPosition(int index) const {
    // The middle of the cell: with an offset of 20, a width of 100 and a space of 10, row 2 stands
    // at 290.
    return {ItemOffset + ItemSize.x / 2 + Step() * static_cast<float>(index), 0};
}

int HorizontalLoopView::InternalCalculateIndex(Vec2 position) const {
    // The content goes left as the list advances, hence the minus. Floor, unlike a bare cast,
    // gives -1 before the first row.
    return static_cast<int>(std::floor((-position.x - ItemOffset) / Step()));
}

Vec2 HorizontalLoopView::InternalCalculateOffset(const Rect& view, const Rect& content, Vec2 delta) const {
    float low = content.x + delta.x;
    return {BackToLow(view.x, view.x + view.width, low, low + content.width), 0};
}

int VerticalLoopView::InternalCalculateViewItemCount() const { return CountFor(GetNode().Rect()->Height(), Step()); }

Vec2 VerticalLoopView::InternalGetItemPosition(int index) const {
    // Rows run downwards from the top anchor, so the positions are negative while the content
    // itself moves up.
    return {0, -Step() * static_cast<float>(index) - ItemSize.y / 2 - ItemOffset};
}

int VerticalLoopView::InternalCalculateIndex(Vec2 position) const {
    return static_cast<int>(std::floor((position.y + ItemOffset) / Step()));
}

Vec2 VerticalLoopView::InternalCalculateOffset(const Rect& view, const Rect& content, Vec2 delta) const {
    float low = content.y + delta.y;
    // The high end, the top, is tested first here, as the list starts there.
    return {0, BackToHigh(view.y, view.y + view.height, low, low + content.height)};
}

}  // namespace UI::Extension::LoopView

/*
 * Moves a content under a window by drag, wheel or call, and lets it glide and spring back frame
 * by frame. Overshoot is the shared measure: it gives the shift that would close a gap at an edge.
 * MoveBy applies it in full, OnDrag in part, and OnLateUpdate over time. Dragging also measures
 * the velocity that the glide uses after release. ContentInWindow and Overshoot need a content, so
 * their callers check for one first.
 */
#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Smooth.h"
#include "engine/time/Clock.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/UiRect.h"

namespace Engine {
namespace {

constexpr float SlowestGlide = 1;  // units per second; below it the content rests
constexpr float Touching = 0.01f;  // a gap of this size is none

struct Span {
    float from, to;
};

// How far a content must go back to leave no gap at the edges of the window. One
// that is shorter than the window keeps the end at which its pivot stands.
float Gap(Span window, Span content, float pivot) {
    // A short content is widened to the window's length around its pivot. With a window from 0 to
    // 100, a content from 10 to 50 and pivot 1, it counts as -50 to 50, and the result 50 moves
    // its end to 100.
    float spare = (window.to - window.from) - (content.to - content.from);
    if (spare > 0) {
        content.from -= spare * pivot;
        content.to += spare * (1 - pivot);
    }
    if (content.from > window.from + Touching) return window.from - content.from;
    if (content.to < window.to - Touching) return window.to - content.to;
    return 0;
}

// The pull beyond an edge grows ever slower and never passes the length of the window.
float Rubber(float overshoot, float length) {
    // Without this, a window of length 0 would give 0 / 0.
    if (overshoot == 0) return 0;
    // With a length of 100, an overshoot of 100 shows as about 35.
    float pull = (1 - 1 / (std::abs(overshoot) * 0.55f / length + 1)) * length;
    return std::copysign(pull, overshoot);
}

}  // namespace

UiRect& ScrollView::Window() const { return *(viewport_ ? viewport_->Rect() : GetNode().Rect()); }

Vec2 ScrollView::ContentPosition() const { return content_ ? content_->Rect()->AnchoredPosition() : Vec2{}; }

void ScrollView::SetContentPosition(Vec2 position) {
    if (content_) content_->Rect()->SetAnchoredPosition(position);
}

Rect ScrollView::ContentInWindow() const {
    // Taking the box around all corners also covers a content that is turned or scaled against the
    // window.
    Vec2 low{INFINITY, INFINITY}, high{-INFINITY, -INFINITY};
    for (Vec3 corner : content_->Rect()->WorldCorners()) {
        Vec3 at = Window().GetNode().ToLocal(corner);
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Vec2 ScrollView::Overshoot(Vec2 moved) const {
    const Rect window = Window().LocalRect(), content = ContentInWindow();
    const Vec2 pivot = content_->Rect()->Pivot();
    const float x = content.x + moved.x, y = content.y + moved.y;
    return {isHorizontal_ ? Gap({window.x, window.x + window.width}, {x, x + content.width}, pivot.x) : 0,
            isVertical_ ? Gap({window.y, window.y + window.height}, {y, y + content.height}, pivot.y) : 0};
}

void ScrollView::ScrollTo(Vec2 part) {
    if (!content_) return;
    const Rect window = Window().LocalRect(), content = ContentInWindow();
    // Part 0 brings the left edges together and part 1 the right ones: for a window from 0 to 100
    // and a content 300 wide at -50, part 1 shifts by 50 - 200 = -150.
    Vec2 shift{window.x - content.x + (window.width - content.width) * part.x,
               window.y - content.y + (window.height - content.height) * part.y};
    MoveBy({isHorizontal_ ? shift.x : 0, isVertical_ ? shift.y : 0});
}

void ScrollView::MoveBy(Vec2 way) {
    // Otherwise an earlier glide would carry the content on from the new place.
    StopMotion();
    SetContentPosition(ContentPosition() + way + Overshoot(way));
}

void ScrollView::OnBeginDrag(PointerEvent& event) {
    std::optional<Vec2> finger = EventSystem::ToLocal(Window(), event.Position);
    if (event.Button != PointerButton::Primary || !content_ || !finger) return;
    StopMotion();
    fingerStart_ = *finger;
    // Each drag is reckoned from these starting points, so the yielding at an edge does not add up
    // from frame to frame.
    contentStart_ = before_ = ContentPosition();
    isDragging_ = true;
}

void ScrollView::OnDrag(PointerEvent& event) {
    std::optional<Vec2> finger = EventSystem::ToLocal(Window(), event.Position);
    if (!isDragging_ || !content_ || !finger) return;

    Vec2 moved = *finger - fingerStart_;
    Vec2 wanted = contentStart_ + Vec2{isHorizontal_ ? moved.x : 0, isVertical_ ? moved.y : 0};
    // Overshoot measures from the present place, hence the difference.
    Vec2 gap = Overshoot(wanted - ContentPosition());
    Vec2 window = Window().Size();
    // Wanted plus gap is the edge itself; taking off the softened gap leaves the content a little
    // beyond it.
    SetContentPosition(wanted + gap - Vec2{Rubber(gap.x, window.x), Rubber(gap.y, window.y)});
}

void ScrollView::OnEndDrag(PointerEvent&) { isDragging_ = false; }

bool ScrollView::OnCatch() { return std::exchange(velocity_, {}).Length() > SlowEnoughToHit; }

void ScrollView::OnWheel(Vec2 pulled) {
    if (content_) MoveBy(isVertical_ ? Vec2{0, pulled.y} : Vec2{pulled.x, 0});
}

void ScrollView::OnDisable() {
    isDragging_ = false;
    StopMotion();
}

void ScrollView::OnLateUpdate() {
    const float seconds = Clock::UnscaledFrameTime();
    if (!content_ || seconds <= 0) return;
    const Vec2 now = ContentPosition();
    if (isDragging_) {
        // Blending evens out jerky frames: one of 0.02 s counts for a fifth. A finger held still
        // lets the velocity fade, so letting go then starts no glide.
        if (hasInertia_) velocity_ = Mix(velocity_, (now - before_) / seconds, Clamp01(seconds * 10));
        before_ = now;
        return;
    }

    const Vec2 gap = Overshoot({});
    if (gap == Vec2{} && velocity_ == Vec2{}) return;
    auto step = [&](float place, float back, float& speed) {
        if (back != 0) {
            place = SmoothDamp(place, place + back, speed, elasticity_, seconds);
        } else {
            // The power makes the loss independent of the frame rate: at 0.135, two frames of half
            // a second keep 0.367 each, together 0.135.
            speed *= hasInertia_ ? std::pow(deceleration_, seconds) : 0;
            place += speed * seconds;
        }
        if (std::abs(speed) < SlowestGlide) speed = 0;
        return place;
    };
    float x = step(now.x, gap.x, velocity_.x);
    float y = step(now.y, gap.y, velocity_.y);
    SetContentPosition({x, y});
}

}  // namespace Engine

/*
 * Turns a value between two ends into the place of a fill and a handle, and the place of a finger
 * back into a value. A press or drag goes through FollowFinger to Set, which clamps, stores,
 * redraws and then tells the listeners. ShowValue and FollowFinger both mirror the part for Right
 * and Top, and must stay each other's inverse.
 */
#include "engine/ui/Slider.h"

#include <algorithm>

#include "engine/ui/EventSystem.h"
#include "engine/ui/UiRect.h"

namespace Engine {

void Slider::OnCreate() {
    Selectable::OnCreate();
    ShowValue();
}

void Slider::Set(float input, bool sendCallback) {
    // The ends may come in either order, but std::clamp needs the lower one first: with min_ 10
    // and max_ 0, an input of 12 becomes 10.
    float value = std::clamp(input, std::min(min_, max_), std::max(min_, max_));
    if (value_ == value) return;
    value_ = value;
    ShowValue();
    if (sendCallback) Changed(value);
}

void Slider::ShowValue() {
    // Equal ends would divide by zero. With ends 10 and 0, a value of 8 gives -2 / -10 = 0.2.
    float part = max_ == min_ ? 0 : Clamp01((value_ - min_) / (max_ - min_));
    bool isReversed = from_ == FillFrom::Right || from_ == FillFrom::Top;
    float place = isReversed ? 1 - part : part;

    Image* picture = cutsFill_ && fill_ ? fill_->Get<Image>() : nullptr;
    if (picture) {
        picture->SetFillFrom(from_);
        picture->SetFillAmount(part);
    } else if (fill_ && fill_->Rect()) {
        Vec2 min{0, 0}, max{1, 1};
        // Only the edge away from the start moves: from Right with a part of 0.3, min.x becomes
        // 0.7 and max.x stays 1.
        float& edge = isReversed ? (IsUpright() ? min.y : min.x) : (IsUpright() ? max.y : max.x);
        edge = place;
        fill_->Rect()->SetAnchors(min, max);
    }
    if (handle_ && handle_->Rect()) {
        Vec2 min = handle_->Rect()->AnchorMin(), max = handle_->Rect()->AnchorMax();
        (IsUpright() ? min.y : min.x) = place;
        (IsUpright() ? max.y : max.x) = place;
        handle_->Rect()->SetAnchors(min, max);
    }
}

void Slider::OnPointerDown(PointerEvent& event) {
    Selectable::OnPointerDown(event);
    FollowFinger(event);
}

void Slider::OnDrag(PointerEvent& event) { FollowFinger(event); }

void Slider::FollowFinger(const PointerEvent& event) {
    if (!IsInteractable() || event.Button != PointerButton::Primary) return;
    // The way that the handle, or else the fill, runs along.
    Node* mover = handle_ ? handle_.Get() : fill_.Get();
    Node* way = mover && mover->Parent() && mover->Parent()->Rect() ? mover->Parent() : &GetNode();
    std::optional<Vec2> finger = EventSystem::ToLocal(*way->Rect(), event.Position);
    Rect room = way->Rect()->LocalRect();
    float length = IsUpright() ? room.height : room.width;
    if (!finger || length <= 0) return;

    float part = Clamp01(IsUpright() ? (finger->y - room.y) / length : (finger->x - room.x) / length);
    bool isReversed = from_ == FillFrom::Right || from_ == FillFrom::Top;
    Set(Mix(min_, max_, isReversed ? 1 - part : part), true);
}

}  // namespace Engine

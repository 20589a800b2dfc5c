#pragma once

#include "engine/ui/PointerEvents.h"
#include "engine/ui/ScrollHandler.h"

namespace Engine {

class UiRect;

// Moves a content under a window by dragging: past an edge it gives way and
// springs back, let go in motion it glides to rest. Disabled, it lets drags pass
// and the content stays where it is.
class ScrollView : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler, public ScrollHandler {
public:
    Vec2 ContentPosition() const;  // anchored
    void SetContentPosition(Vec2 position);
    // 0 left or bottom, 1 right or top.
    void ScrollTo(Vec2 part);
    void StopMotion() { velocity_ = {}; }

    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    bool OnCatch() override;
    void OnWheel(Vec2 pulled) override;

    template <class V>
    void Fields(V& v) {
        v("viewport", viewport_);
        v("content", content_);
        v("horizontal", isHorizontal_);
        v("vertical", isVertical_);
        v("elasticity", elasticity_);
        v("inertia", hasInertia_);
        v("deceleration", deceleration_);
    }

protected:
    void OnLateUpdate() override;
    void OnDisable() override;

private:
    UiRect& Window() const;
    Rect ContentInWindow() const;
    // How far the content, moved by this much, would have to go back to cover the window.
    Vec2 Overshoot(Vec2 moved) const;
    void MoveBy(Vec2 way);  // and no further than the edge

    Handle<Node> viewport_;  // its own node unless named
    Handle<Node> content_;
    bool isHorizontal_ = false;
    bool isVertical_ = true;
    float elasticity_ = 0.1f;  // seconds to spring back
    bool hasInertia_ = true;
    float deceleration_ = 0.135f;  // part of the speed left after a second

    Vec2 velocity_;
    Vec2 fingerStart_, contentStart_, before_;
    bool isDragging_ = false;
};

}  // namespace Engine

#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Node.h"

// What a finger does to the graphics of pages. A component takes part by
// deriving from the interface of the events that it handles. An event goes to
// the nearest node at or above the graphic that was hit which handles its kind,
// and there to all handlers, in component order.
//
// At release the order is up, click, end drag, exit. What began also ends: up,
// end drag and exit reach a node that was hidden meanwhile, marked as cancelled.
namespace Engine {

enum class PointerButton { Primary, Secondary, Middle };

struct PointerEvent {
    Vec2 Position;  // screen pixels from the lower left
    Vec2 PressPosition{};
    Vec2 Delta{};  // moved since the last frame
    PointerButton Button = PointerButton::Primary;
    Handle<Node> Hit{};      // the graphic under the finger now
    Handle<Node> Pressed{};  // handles the press
    Handle<Node> Dragged{};  // handles the drag
    // The touch ends here although the finger did not let go: input was switched off,
    // the game paused, the node was hidden. Come to rest, and do nothing that a release would do.
    bool Cancelled = false;
};

enum class PointerEventKind { Down, Up, Click, Enter, Exit, BeginDrag, Drag, EndDrag };

struct PointerDownHandler {
    virtual void OnPointerDown(PointerEvent& event) = 0;
};
struct PointerUpHandler {
    virtual void OnPointerUp(PointerEvent& event) = 0;
};
struct PointerClickHandler {
    virtual void OnPointerClick(PointerEvent& event) = 0;
};
struct PointerEnterHandler {
    virtual void OnPointerEnter(PointerEvent& event) = 0;
};
struct PointerExitHandler {
    virtual void OnPointerExit(PointerEvent& event) = 0;
};
struct BeginDragHandler {
    virtual void OnBeginDrag(PointerEvent& event) = 0;
};
struct DragHandler {
    virtual void OnDrag(PointerEvent& event) = 0;
};
struct EndDragHandler {
    virtual void OnEndDrag(PointerEvent& event) = 0;
};

// For the selected object: see EventSystem::Select.
struct SelectHandler {
    virtual void OnSelect() = 0;
    virtual void OnDeselect() = 0;
};
struct UpdateSelectedHandler {
    virtual void OnUpdateSelected() = 0;  // every frame
};

}  // namespace Engine

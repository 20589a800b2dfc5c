/*
 * Keeps a list of functions, each with the kind of event it is for, and runs the matching ones
 * when the node is sent an event. The overrides differ only in the kind they pass to Run. As the
 * class implements all these interfaces, its type doesn't tell what it handles, so the event
 * system asks Has before it picks the node.
 */
#pragma once

#include <functional>
#include <vector>

#include "engine/ui/PointerEvents.h"

namespace Engine {

// Calls functions at the pointer events of its node, for code that doesn't want
// a class for it. Handles exactly the kinds it has a function for.
class EventTrigger : public Component,
                     public PointerDownHandler,
                     public PointerUpHandler,
                     public PointerClickHandler,
                     public PointerEnterHandler,
                     public PointerExitHandler,
                     public BeginDragHandler,
                     public DragHandler,
                     public EndDragHandler {
public:
    // A kind may be added more than once; its functions run in the order of adding.
    void Add(PointerEventKind kind, std::function<void(PointerEvent&)> action) { entries_.push_back({kind, std::move(action)}); }
    // Has is false for each kind afterwards, so events can go to nodes further up.
    void Clear() { entries_.clear(); }
    bool Has(PointerEventKind kind) const;

    void OnPointerDown(PointerEvent& event) override { Run(PointerEventKind::Down, event); }
    void OnPointerUp(PointerEvent& event) override { Run(PointerEventKind::Up, event); }
    void OnPointerClick(PointerEvent& event) override { Run(PointerEventKind::Click, event); }
    void OnPointerEnter(PointerEvent& event) override { Run(PointerEventKind::Enter, event); }
    void OnPointerExit(PointerEvent& event) override { Run(PointerEventKind::Exit, event); }
    void OnBeginDrag(PointerEvent& event) override { Run(PointerEventKind::BeginDrag, event); }
    void OnDrag(PointerEvent& event) override { Run(PointerEventKind::Drag, event); }
    void OnEndDrag(PointerEvent& event) override { Run(PointerEventKind::EndDrag, event); }

private:
    struct Entry {
        PointerEventKind kind;
        std::function<void(PointerEvent&)> action;
    };
    // The functions share one event, so a change made by one is seen by the next.
    void Run(PointerEventKind kind, PointerEvent& event);
    std::vector<Entry> entries_;
};

}  // namespace Engine

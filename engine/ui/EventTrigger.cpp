#include "engine/ui/EventTrigger.h"

#include <algorithm>

#include "engine/base/Guard.h"

namespace Engine {

bool EventTrigger::Has(PointerEventKind kind) const {
    return std::any_of(entries_.begin(), entries_.end(), [&](const Entry& entry) { return entry.kind == kind; });
}

// An action may clear the list, its own entry included.
void EventTrigger::Run(PointerEventKind kind, PointerEvent& event) {
    std::vector<Entry> present = entries_;
    for (const Entry& entry : present) {
        if (entry.kind == kind) Guarded("event trigger", [&] { entry.action(event); });
    }
}

}  // namespace Engine

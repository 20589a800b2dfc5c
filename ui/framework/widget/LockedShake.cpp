/*
 * Shakes the node on a click, unless it has a button that can be pressed.
 */
#include "ui/framework/widget/LockedShake.h"

#include "engine/ui/Selectable.h"

namespace UI::Extension {

void LockedShake::OnPointerClick(Engine::PointerEvent&) {
    constexpr float Time = 0.4f, Strength = 16;  // seconds, canvas units
    if (auto* button = GetNode().Get<Engine::Button>(); button && button->IsInteractable()) return;
    // Ends the last shake before another starts.
    shake_.Complete();
    shake_ = Engine::Shake(GetNode(), Time, Strength);
}

}  // namespace UI::Extension

/*
 * Shows a widget's locked or pressed state by tinting its graphic, and has a press make the
 * widget's node the selected one if there is a current event system.
 */
#include "engine/ui/Selectable.h"

#include "engine/ui/EventSystem.h"
#include "engine/ui/Graphic.h"

namespace Engine {

void Selectable::OnCreate() {
    if (!target_) target_ = Get<Graphic>();
    ShowState(false);
}

void Selectable::SetInteractable(bool interactable) {
    if (isInteractable_ == interactable) return;
    isInteractable_ = interactable;
    ShowState(false);
}

void Selectable::OnPointerDown(PointerEvent&) {
    if (!isInteractable_) return;
    ShowState(true);
    if (EventSystem* events = EventSystem::Current()) events->Select(&GetNode());
}

void Selectable::OnPointerUp(PointerEvent&) { ShowState(false); }

void Selectable::ShowState(bool isPressed) {
    // Locked wins over pressed. The normal state sets a plain Color{}, so a tint put there from
    // elsewhere is overwritten.
    if (target_) target_->SetTint(!isInteractable_ ? lockedTint_ : isPressed ? pressedTint_ : Color{});
}

void Button::OnPointerClick(PointerEvent&) {
    if (IsInteractable()) Clicked();
}

}  // namespace Engine

#pragma once

#include "engine/base/Math.h"
#include "engine/base/Signal.h"
#include "engine/ui/PointerEvents.h"

namespace Engine {

class Graphic;

// Base of the widgets that a finger works: can be locked, becomes the selected
// object when pressed, and tints a graphic to show that it is pressed or locked.
class Selectable : public Component, public PointerDownHandler, public PointerUpHandler, public SelectHandler {
public:
    bool IsInteractable() const { return isInteractable_; }
    void SetInteractable(bool interactable);

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnSelect() override {}
    void OnDeselect() override {}

    template <class V>
    void Fields(V& v) {
        v("interactable", isInteractable_);
        v("target", target_);
        v("pressedTint", pressedTint_);
        v("lockedTint", lockedTint_);
    }

protected:
    void OnCreate() override;
    void OnDisable() override { ShowState(false); }

private:
    void ShowState(bool isPressed);

    bool isInteractable_ = true;
    Handle<Graphic> target_;  // the graphic of the same node unless named
    Color pressedTint_{0.85f, 0.85f, 0.85f, 1};
    Color lockedTint_{0.75f, 0.75f, 0.75f, 0.6f};
};

// All listeners leave together with Clicked.Clear().
class Button : public Selectable, public PointerClickHandler {
public:
    Signal<> Clicked;

    void OnPointerClick(PointerEvent& event) override;
};

}  // namespace Engine

/*
 * Moves a node between a scale at rest and a pressed one, with one tween at a time in scaling_.
 * OnDisable puts the node back at once, so that the next OnEnable doesn't take a half-pressed
 * scale for the one at rest.
 */
#include "ui/framework/widget/ButtonScaleAnim.h"

#include "engine/ui/Selectable.h"
#include "ui/framework/widget/PressTimes.h"

using Engine::PointerEvent;

namespace UI::Extension {

void ButtonScaleAnim::OnEnable() {
    originScale_ = GetNode().LocalScale();
    animScale_ = Pressed(originScale_);
}

void ButtonScaleAnim::OnDisable() {
    scaling_.Kill();
    isPressing_ = false;
    GetNode().SetLocalScale(originScale_);
}

bool ButtonScaleAnim::IsLocked() const {
    auto* button = Get<Engine::Button>();
    return button && !button->IsInteractable();
}

void ButtonScaleAnim::OnPointerDown(PointerEvent&) {
    if (IsLocked()) return;
    scaling_.Kill();
    scaling_ = ScaleTo(GetNode(), animScale_, PressTime);
    isPressing_ = true;
}

void ButtonScaleAnim::OnPointerUp(PointerEvent&) { ResumeAnim(); }

void ButtonScaleAnim::OnPointerExit(PointerEvent&) {
    // Without a press, or after the finger has come up, there is nothing to undo.
    if (isPressing_) ResumeAnim();
}

void ButtonScaleAnim::ResumeAnim() {
    isPressing_ = false;
    if (IsLocked()) return;
    scaling_.Kill();
    scaling_ = ScaleTo(GetNode(), originScale_, ReleaseTime);
}

void ButtonUniformScaleAnim::OnEnable() {
    constexpr float Smaller = 0.92f;
    // The base goes first: it notes originScale_, and its own pressed scale is then replaced.
    ButtonScaleAnim::OnEnable();
    animScale_ = {originScale_.x * Smaller, originScale_.y * Smaller, originScale_.z};
}

void NewButtonScaleAnim::OnCreate() { firstScale_ = GetNode().LocalScale(); }

void NewButtonScaleAnim::OnEnable() {
    originScale_ = firstScale_;
    animScale_ = Pressed(firstScale_);
}

}  // namespace UI::Extension

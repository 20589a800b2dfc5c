/*
 * Tweens a button's node to a pressed scale on touch and back on release. Nothing moves until Init
 * has noted the scale at rest.
 */
#include "ui/framework/widget/ButtonEx.h"

#include "engine/motion/Tween.h"
#include "ui/framework/widget/PressTimes.h"

using Engine::PointerEvent;

namespace UI::Extension {

void ButtonEx::Init() {
    isBound_ = true;
    originScale_ = GetNode().LocalScale();
    if (isAuto_) animScale_ = Pressed(originScale_);
}

void ButtonEx::ScaleTo(Engine::Vec3 scale, float seconds) {
    if (!isBound_ || !IsInteractable()) return;
    Engine::KillTweens(GetNode());
    Engine::ScaleTo(GetNode(), scale, seconds);
}

void ButtonEx::OnPointerDown(PointerEvent&) { ScaleTo(animScale_, PressTime); }
void ButtonEx::OnPointerUp(PointerEvent&) { ResetScale(); }
void ButtonEx::ResetScale() { ScaleTo(originScale_, ReleaseTime); }

void ButtonEx::OnDisableEx() {
    if (!isBound_) return;
    // The tweens go first, or one still running could move the node away from rest again.
    Engine::KillTweens(GetNode());
    GetNode().SetLocalScale(originScale_);
}

}  // namespace UI::Extension

/*
 * Keeps the state of a switch in isOn_ and shows it by a fill and a handle. SetOn puts both in
 * place at once, while a click flips the state, lets them slide and then calls ActionChange.
 */
#include "ui/framework/widget/UIToggle.h"

#include <algorithm>

#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiRect.h"

namespace UI::Extension {

void UIToggle::OnCreate() {
    Selectable::OnCreate();
    if (handle_) handleInitX_ = std::max(handle_->Rect()->AnchoredPosition().x, 0.0f);
    SetOn(isOn_);
}

void UIToggle::SetOn(bool isOn) {
    isOn_ = isOn;
    if (fill_) {
        // A slide still running from a click would move the fill away again.
        KillTweens(*fill_);
        fill_->SetFillAmount(isOn ? 1 : 0);
    }
    if (handle_) {
        KillTweens(*handle_);
        handle_->Rect()->SetAnchoredPosition({HandleX(isOn), handle_->Rect()->AnchoredPosition().y});
    }
}

void UIToggle::NotifyObject(bool isOn) {
    constexpr float Time = 0.1f;
    if (fill_) FillTo(*fill_, isOn ? 1 : 0, Time);
    if (handle_) MoveAnchoredXTo(*handle_, HandleX(isOn), Time);
}

void UIToggle::OnPointerClick(Engine::PointerEvent&) {
    isOn_ = !isOn_;
    NotifyObject(isOn_);
    if (ActionChange) ActionChange(isOn_);
}

}  // namespace UI::Extension

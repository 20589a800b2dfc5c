#include "ui/framework/widget/UIToggle.h"

#include <algorithm>

#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiRect.h"

namespace UI::Extension {

void UIToggle::OnCreate() {
    Selectable::OnCreate();
    if (handle_) handleInitX_ = std::max(handle_->Rect()->AnchoredPosition().x, 0.0f);
    NotifyObject(isOn_);
}

void UIToggle::SetOn(bool isOn) {
    if (isOn_ == isOn) return;
    isOn_ = isOn;
    NotifyObject(isOn);
}

void UIToggle::NotifyObject(bool isOn) {
    constexpr float Time = 0.1f;
    if (fill_) FillTo(*fill_, isOn ? 1 : 0, Time);
    if (handle_) MoveAnchoredXTo(*handle_, isOn ? handleInitX_ : -handleInitX_, Time);
}

void UIToggle::OnPointerClick(Engine::PointerEvent&) {
    SetOn(!isOn_);
    if (ActionChange) ActionChange(isOn_);
}

}  // namespace UI::Extension

/*
 * Switches toggles on and off and keeps those of a group exclusive. OnEnable and OnDisable keep
 * the group's list to the shown toggles, and Set asks that list before it switches one off and
 * walks it after switching one on.
 */
#include "engine/ui/Toggle.h"

#include <algorithm>

namespace Engine {

void Toggle::OnCreate() {
    Selectable::OnCreate();
    ShowMark();
}

void Toggle::OnEnable() {
    if (!group_) return;
    group_->toggles_.push_back(this);
    if (group_->IsOnBeside(*this)) SetOn(false);  // another was chosen while this one was hidden
}

void Toggle::OnDisable() {
    Selectable::OnDisable();
    if (group_) std::erase(group_->toggles_, Handle<Toggle>(this));
}

void Toggle::OnPointerClick(PointerEvent&) {
    if (IsInteractable()) SetOn(!isOn_);
}

void Toggle::Set(bool isOn, bool sendEvent) {
    if (isOn_ == isOn) return;
    ToggleGroup* group = IsActive() ? group_.Get() : nullptr;
    if (group && !isOn && !group->allowsNone_ && !group->IsOnBeside(*this)) return;

    // Its own state changes before the others are told: they may then go off even where none is
    // not allowed, because IsOnBeside finds this one on.
    isOn_ = isOn;
    ShowMark();
    if (group && isOn) {
        // A copy is walked, since a listener of another toggle may show or hide toggles and so
        // change the list.
        for (const Handle<Toggle>& other : std::vector(group->toggles_)) {
            if (other && other.Get() != this) other->Set(false, sendEvent);
        }
    }
    if (sendEvent) Changed(isOn);
}

void Toggle::ShowMark() {
    if (mark_) mark_->SetActive(isOn_);
}

bool ToggleGroup::IsOnBeside(const Toggle& toggle) const {
    return std::any_of(toggles_.begin(), toggles_.end(),
                       [&](const Handle<Toggle>& other) { return other && other.Get() != &toggle && other->IsOn(); });
}

Toggle* ToggleGroup::ToggleOn() const {
    for (const Handle<Toggle>& toggle : toggles_) {
        if (toggle && toggle->IsOn()) return toggle.Get();
    }
    return nullptr;
}

}  // namespace Engine

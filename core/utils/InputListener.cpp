/*
 * Turns pointer events into signals and times a held press frame by frame, so that a long press
 * can replace the click.
 */
#include "core/utils/InputListener.h"

#include <utility>

#include "engine/time/Clock.h"

namespace Utils {

void InputListener::OnPointerDown(Engine::PointerEvent& event) {
    OnDown(event);
    // A copy, because OnLongPress fires in a later frame than this event.
    press_ = event;
    pressTime_ = 0;
    isPressing_ = true;
    wasLong_ = false;
}

void InputListener::OnPointerUp(Engine::PointerEvent& event) {
    OnUp(event);
    isPressing_ = false;
}

void InputListener::OnPointerClick(Engine::PointerEvent& event) {
    // Reads and clears the mark in one step: the click after a long press is swallowed, the next
    // one counts.
    if (!std::exchange(wasLong_, false)) OnClick(event);
}

void InputListener::OnUpdate() {
    if (!isPressing_) return;
    pressTime_ += Engine::Clock::FrameTime();
    if (pressTime_ <= PressInterval) return;
    OnLongPress(press_);
    isPressing_ = false;
    wasLong_ = true;
}

}  // namespace Utils

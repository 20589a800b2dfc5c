#pragma once

namespace Engine {
class UiRect;
}

namespace UI::Level {

// Moves a bar at the top of a page down by the phone's notch and a gap, in canvas units.
// Without a notch it stays.
void StandBelowNotch(Engine::UiRect& topBar, float gap = 0);

// The same for what reaches down to the foot of the page: it still ends there.
void BeginBelowNotch(Engine::UiRect& list);

}  // namespace UI::Level

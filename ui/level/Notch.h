#pragma once

namespace Engine {
class UiRect;
}

namespace UI::Level {

// Moves a bar at the top of a page down by the phone's notch and a gap, in canvas units.
// Without a notch it stays.
void StandBelowNotch(Engine::UiRect& topBar, float gap = 0);

}  // namespace UI::Level

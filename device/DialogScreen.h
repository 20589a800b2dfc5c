#pragma once

namespace Device {

// Shows the phone's dialogs over the game and lets the player answer them, also
// while the game is paused. Once, at the start of a game that has a window.
void ShowDialogs();

}  // namespace Device

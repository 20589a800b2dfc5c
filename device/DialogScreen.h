#pragma once

namespace Device {

// From now on the player answers the phone's questions himself: dialogs are shown
// over the game, which is paused until they are answered. Once, at the start of a
// game that has a window.
void ShowDialogs();

// The strip of a banner ad at the foot of the screen, where there is a window.
void ShowBanner(float height);  // in pixels
void HideBanner();

}  // namespace Device

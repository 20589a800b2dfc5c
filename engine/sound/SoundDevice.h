#pragma once

#include <cstdint>
#include <vector>

// The way to the loudspeakers. Opened when something first sounds; a machine
// that has none, or a program that asked for silence, plays into nothing, in
// step with the game's clock. Main thread only.
namespace Engine {

class SoundDevice {
public:
    static constexpr int Rate = 44100;  // of what Render gives

    static void BeSilent();  // before anything sounds: headless runs and tests
    static void Open();      // does nothing when it is open
    static void Close();

    static void SetPaused(bool paused);  // everything stands still and goes on from there
    // Game time has passed. Only silence needs to be told.
    static void Advance(float seconds);
    // What the next moments sound like, left and right in turn; nothing when there are loudspeakers.
    static std::vector<std::int16_t> Render(float seconds);

    // Sounds and pauses with the application from now on.
    static void JoinFrame();
};

}  // namespace Engine

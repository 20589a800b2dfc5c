#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Signal.h"

// The way to the loudspeakers. Opened when something first sounds; a machine
// that has none, or a program that asked for silence, plays into nothing, in
// step with the game's clock. Loudspeakers that go away, as with a headset that
// is pulled out, give way to others. Main thread only.
namespace Engine {

class SoundDevice {
public:
    static constexpr int Rate = 44100;  // of what Render gives

    static void BeSilent();  // before anything sounds: headless runs and tests
    static void Open();      // does nothing when it is open
    static void Close();

    // Moves what sounds to the loudspeakers of now; without any, all stays as it is. Whoever holds
    // anything of the device gives it back at the first notice, and makes it anew at the second.
    static void OpenOther();
    static inline Signal<> OnLeave, OnReturn;

    static void SetPaused(bool paused);  // everything stands still and goes on from there
    // Game time has passed. Only silence needs to be told.
    static void Advance(float seconds);
    // What the next moments sound like, left and right in turn; nothing when there are loudspeakers.
    static std::vector<std::int16_t> Render(float seconds);

    // Sounds and pauses with the application from now on.
    static void JoinFrame();

private:
    static void KeepSpeakers();
};

}  // namespace Engine

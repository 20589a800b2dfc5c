/*
 * Holds the one OpenAL device and context that the sound channels play on. Without loudspeakers,
 * or when silence is asked for, a loopback device takes their place; it moves on only as Render
 * pulls samples from it, which Advance does from the frame loop. When the loudspeakers vanish,
 * OpenOther opens others and has the channels leave before the switch and return after it.
 */
#include "engine/sound/SoundDevice.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <cstdlib>

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

ALCdevice* device = nullptr;
ALCcontext* context = nullptr;
bool isSilent = false;  // asked for, or no loudspeakers found
bool isPaused = false;

// Sets device and context only when both were made, so after a failure OpenOther still has the old
// pair in place.
bool OpenSpeakers() {
    ALCdevice* found = alcOpenDevice(nullptr);
    if (!found) return false;
    // Many effects at once are turned down for a moment. Left alone, only devices of whole numbers do that.
    constexpr ALCint form[] = {ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};
    ALCcontext* made = alcCreateContext(found, form);
    if (!made) {
        alcCloseDevice(found);
        return false;
    }
    device = found;
    context = made;
    return true;
}

bool AreSpeakersGone() {
    if (!context || isSilent) return false;
    ALCint isConnected = ALC_TRUE;
    alcGetIntegerv(device, ALC_CONNECTED, 1, &isConnected);
    return isConnected == ALC_FALSE;
}

bool OpenNothing() {
    // The form must match what Render reserves: two channels of 16-bit numbers.
    constexpr ALCint form[] = {
        ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_SHORT_SOFT, ALC_FREQUENCY, SoundDevice::Rate, 0};
    device = alcLoopbackOpenDeviceSOFT(nullptr);
    context = alcCreateContext(device, form);
    return true;
}

}  // namespace

// Counts from the next Open, so it must come before the first channel is made.
void SoundDevice::BeSilent() { isSilent = true; }

void SoundDevice::Open() {
    if (context) return;
    // The static registers Close once, however often the device is opened.
    static const int closes = std::atexit(Close);
    (void)closes;
    if (!isSilent && !OpenSpeakers()) {
        LogInfo("No loudspeakers: the game plays in silence");
        isSilent = true;
    }
    if (isSilent) OpenNothing();
    alcMakeContextCurrent(context);
}

void SoundDevice::Close() {
    if (!context) return;
    // From the inside out: the context is no longer current when it is destroyed, and the device
    // has none left when it is closed.
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(context);
    alcCloseDevice(device);
    context = nullptr;
    device = nullptr;
    isPaused = false;
}

void SoundDevice::OpenOther() {
    ALCdevice* oldDevice = device;
    ALCcontext* oldContext = context;
    if (!(isSilent ? OpenNothing() : OpenSpeakers())) return;
    // The old context is still current here, so the channels delete their sources where they were
    // made.
    OnLeave();
    alcMakeContextCurrent(context);
    alcDestroyContext(oldContext);
    alcCloseDevice(oldDevice);
    isPaused = false;
    OnReturn();
}

void SoundDevice::KeepSpeakers() {
    constexpr double Patience = 5;  // seconds between two looks: they take a moment
    static double nextLook = 0;
    if (!AreSpeakersGone() || Clock::RealTime() < nextLook) return;
    // Set before trying, so a failure at 12 seconds is followed by the next try at 17.
    nextLook = Clock::RealTime() + Patience;
    OpenOther();
}

void SoundDevice::SetPaused(bool paused) {
    if (!context || paused == isPaused) return;
    isPaused = paused;
    if (isSilent) return;  // moves only when told
    paused ? alcDevicePauseSOFT(device) : alcDeviceResumeSOFT(device);
}

std::vector<std::int16_t> SoundDevice::Render(float seconds) {
    if (!context || !isSilent || isPaused) return {};
    // A fraction of a frame is dropped. At a Rate of 48000, half a second would give 24000 frames
    // and 48000 numbers, left and right in turn.
    auto frames = static_cast<std::size_t>(seconds * Rate);
    std::vector<std::int16_t> samples(frames * 2);
    alcRenderSamplesSOFT(device, samples.data(), static_cast<ALCsizei>(frames));
    return samples;
}

void SoundDevice::Advance(float seconds) { Render(seconds); }

void SoundDevice::JoinFrame() {
    Application::AddToFrame(FramePlace::Messages, [] {
        // Resumed first, since Render gives nothing while paused.
        SetPaused(false);
        KeepSpeakers();
        Advance(Clock::FrameTime());
    });
    Application::AddToFrame(FramePlace::Paused, [] { SetPaused(true); });
}

}  // namespace Engine

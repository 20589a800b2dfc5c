/*
 * Keeps game time, real time and the wall clock in one shared state. Advance moves game time by a
 * frame, scaled, and StepPaused moves the other two by hand. The first step by hand switches
 * RealTime and Now from the system's clocks to the state, until Reset.
 */
#include "engine/time/Clock.h"

#include <algorithm>
#include <chrono>

#include "engine/base/Log.h"

namespace Engine {
namespace {

constexpr double LongestFrame = 1.0 / 3;

struct State {
    double time = 0;
    float frameTime = 0;
    float unscaledFrameTime = 0;
    float scale = 1;
    int frame = 0;

    // The wall clock is the system's, moved by what a test asked for. Once stepped
    // by hand it stands still between steps.
    std::int64_t movedMs = 0;
    bool isByHand = false;
    double handSeconds = 0;
    std::int64_t handStartMs = 0;
};

State state;

// Counts from its first call, and Reset does not change that start.
double SystemSeconds() {
    static const auto start = std::chrono::steady_clock::now();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

DateTime SystemNow() {
    auto now = std::chrono::system_clock::now().time_since_epoch();
    return DateTime::FromUnixMs(std::chrono::duration_cast<std::chrono::milliseconds>(now).count());
}

void Advance(float seconds) {
    ++state.frame;
    state.unscaledFrameTime = seconds;
    state.frameTime = seconds * state.scale;
    state.time += static_cast<double>(seconds) * state.scale;
}

}  // namespace

float Clock::FrameTime() { return state.frameTime; }
float Clock::UnscaledFrameTime() { return state.unscaledFrameTime; }
double Clock::Time() { return state.time; }
double Clock::RealTime() { return state.isByHand ? state.handSeconds : SystemSeconds(); }
int Clock::Frame() { return state.frame; }
float Clock::TimeScale() { return state.scale; }

DateTime Clock::Now() {
    if (!state.isByHand) return SystemNow().AddMs(state.movedMs);
    return DateTime::FromMs(state.handStartMs + static_cast<std::int64_t>(state.handSeconds * 1000) + state.movedMs);
}

void Clock::SetTimeScale(float scale) {
    // Input locks count game time: standing still would never end them.
    if (scale > 0) {
        state.scale = scale;
    } else {
        LogError("The time scale must be above 0, not {}", scale);
    }
}

// After a stall of two seconds the game moves on by a third of one.
void Clock::AdvanceMeasured(double realSeconds) { Advance(static_cast<float>(std::clamp(realSeconds, 0.0, LongestFrame))); }

void Clock::Step(float seconds) {
    StepPaused(seconds);
    Advance(seconds);
}

void Clock::StepPaused(float seconds) {
    // The start is taken without movedMs, which Now adds itself; otherwise a moved clock would be
    // moved twice.
    if (!state.isByHand) {
        state.handStartMs = SystemNow().MsSince1970();
        state.isByHand = true;
    }
    state.handSeconds += seconds;
}

// Now already contains earlier moves, so only the difference is added: from 10:00 to 12:00 that is
// 7200000, and 0 when the same time is set again.
void Clock::SetNow(DateTime now) { state.movedMs += now.MsSince1970() - Now().MsSince1970(); }

void Clock::Reset() { state = {}; }

}  // namespace Engine

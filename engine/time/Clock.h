#pragma once

#include "engine/time/DateTime.h"

// The one source of time. The application advances it at the start of every
// frame; tests and the headless driver step it by hand and move the wall clock.
namespace Engine {

class Clock {
public:
    static float FrameTime();  // game seconds since the last frame, scaled
    static float UnscaledFrameTime();
    static double Time();      // game seconds since start; stands still while paused
    static double RealTime();  // monotonic seconds since start; runs on
    static int Frame();
    // Whether that game time has come. Forgives what rounding adds up, so that ten waits end with one of their sum.
    static bool HasReached(double time) { return Time() + 0.00001 >= time; }
    static DateTime Now();  // local wall clock
    static float TimeScale();
    static void SetTimeScale(float scale);  // above 0

    // For the application's frame loop.
    static void AdvanceMeasured(double realSeconds);  // counts at most a third of a second
    // For tests: the given step in full; real time and wall clock move with it, and only with it from then on.
    static void Step(float seconds);
    static void StepPaused(float seconds);  // real time and wall clock alone
    static void SetNow(DateTime now);
    static void Reset();
};

}  // namespace Engine

#pragma once

#include <functional>

// The frame loop. It moves the clock, runs the scene's components, tweens and
// routines, and gives every other part of the engine (window, input, clips,
// drawing) its place in the frame: a part adds its calls once, at start.
//
//   1  Window; notices of pause, resume and quit; the clock moves
//   2  Messages; calls posted by other threads; Requests
//   3  Input
//   4  first-start hooks, component updates
//   5  tweens, in start order
//   6  routines that are due
//   7  first-start hooks of what is new; Animation
//   8  late updates
//   9  routines that wait for the end of the frame
//   10 destroyed objects are freed; Particles; Layout; Meshes; Draw
//
// Calls of one place run in the order in which they were added. An error that
// leaves one is logged and ends that call alone.
namespace Engine {

enum class FramePlace {
    Window,     // window events
    Messages,   // device messages
    Requests,   // those that have ended
    Input,      // pointer and keys to the pages
    Animation,  // frame clips, then skeletons, then their events
    Particles,  // particles and trails
    Layout,
    Meshes,  // text and other meshes
    Draw,
    Paused,  // instead of all others but Window and Draw, while the application is paused
    Count,
};

class Application {
public:
    static void AddToFrame(FramePlace place, std::function<void()> call);

    // Frames at the target rate until Quit, then the quit notices.
    static void Run();
    // One frame by hand, as tests and the headless driver do it.
    static void Step(float seconds = 1.0f / 60);

    // The notices come at the start of the next frame; no other frame runs and no
    // game time passes until Resume. Whoever pauses must resume: pauses nest.
    static void Pause();
    static void Resume();
    static bool IsPaused();
    static void Quit();
    static bool IsQuitting();

    static void Post(std::function<void()> call);  // from any thread, to the main thread

    static int TargetRate();  // frames a second
    static void SetTargetRate(int rate);
    static int QualityLevel();  // only remembered
    static void SetQualityLevel(int level);

    // Ends everything: quit notices not yet given, then all nodes. For tests and the end of the program.
    static void Close();
};

}  // namespace Engine

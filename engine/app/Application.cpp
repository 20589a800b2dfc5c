/*
 * Drives the engine frame by frame. Run and Step both ask TakeNotices whether the frame goes on
 * and then call RunFrame; Run moves the clock by measured time, Step by a given one. Pause, Resume
 * and Quit only change a count or a flag, which GiveNotices later turns into notices for the
 * scene. Post hands its call to a queue, while the other calls touch plain variables without a
 * lock and belong on the main thread.
 */
#include "engine/app/Application.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <thread>
#include <vector>

#include "engine/base/CallQueue.h"
#include "engine/base/Guard.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Routines.h"
#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

// One list for each place, indexed by its value, so Count must stay last in the enum.
std::array<std::vector<std::function<void()>>, static_cast<int>(FramePlace::Count)> places;
CallQueue posted;
int pauses = 0;         // asked for and not taken back
// Follows the count only in GiveNotices, so IsPaused still says false right after Pause.
bool isPaused = false;  // as the components know it
bool isQuitting = false;
bool hasQuit = false;
int targetRate = 60;
int qualityLevel = 0;

void RunPlace(FramePlace place) {
    for (const auto& call : places[static_cast<int>(place)]) Guarded("Frame", call);
}

void GiveNotices() {
    bool shouldPause = pauses > 0;
    // Only a change is told: a Pause and Resume between two frames go unnoticed, and two pauses
    // with one Resume stay paused.
    if (isPaused != shouldPause) {
        isPaused = shouldPause;
        Scene::NotifyPause(isPaused);
    }
    if (isQuitting && !hasQuit) {
        // Set before the notice, so that Close, which comes here again after Run, does not repeat
        // it.
        hasQuit = true;
        Scene::NotifyQuit();
    }
}

// Whether the frame goes on. If not, the clock stands still.
bool TakeNotices() {
    // Comes first, so a pause or quit that a window event asks for takes effect in this same
    // frame.
    RunPlace(FramePlace::Window);
    GiveNotices();
    if (isPaused) {
        RunPlace(FramePlace::Paused);
        RunPlace(FramePlace::Draw);
    }
    return !isPaused && !hasQuit;
}

// The clock has just moved.
void RunFrame() {
    Scene::BeginFrame();
    RunPlace(FramePlace::Messages);
    Guarded("Posted call", [] { posted.Run(); });
    RunPlace(FramePlace::Requests);
    RunPlace(FramePlace::Input);
    Scene::StartNew();
    Scene::Update();
    Tweens::Run();
    Routines::Run();
    // What the updates, tweens and routines have made is started here, before LateUpdate and the
    // drawing meet it.
    Scene::StartNew();
    RunPlace(FramePlace::Animation);
    Scene::LateUpdate();
    Routines::RunFrameEnd();
    Scene::FreeDestroyed();
    RunPlace(FramePlace::Particles);
    RunPlace(FramePlace::Layout);
    RunPlace(FramePlace::Meshes);
    RunPlace(FramePlace::Draw);
}

}  // namespace

void Application::AddToFrame(FramePlace place, std::function<void()> call) {
    places[static_cast<int>(place)].push_back(std::move(call));
}

void Application::Run() {
    using Time = std::chrono::steady_clock;
    using namespace std::chrono_literals;
    Time::time_point last = Time::now();
    while (!hasQuit) {
        Time::time_point now = Time::now();
        bool wasPaused = isPaused;
        if (TakeNotices()) {
            if (wasPaused) last = now = Time::now();  // time asleep is not time played
            Clock::AdvanceMeasured(std::chrono::duration<double>(now - last).count());
            RunFrame();
        }
        last = now;
        // A display that sets the pace leaves nothing to wait for.
        auto left = std::chrono::microseconds(1'000'000 / targetRate) - (Time::now() - now);
        // At 60 frames a second the budget is 16666 microseconds; after 5 ms of work about 10.7 ms
        // are slept. A sleep may last longer than asked, hence the millisecond held back.
        if (left > 2ms) std::this_thread::sleep_for(left - 1ms);
    }
}

void Application::Step(float seconds) {
    if (!TakeNotices()) {
        Clock::StepPaused(seconds);
        return;
    }
    Clock::Step(seconds);
    RunFrame();
}

void Application::Pause() { ++pauses; }
// Held at zero, or one Resume too many would swallow the next Pause.
void Application::Resume() { pauses = std::max(0, pauses - 1); }
bool Application::IsPaused() { return isPaused; }
void Application::Quit() { isQuitting = true; }
bool Application::IsQuitting() { return isQuitting; }
void Application::Post(std::function<void()> call) { posted.Add(std::move(call)); }
int Application::TargetRate() { return targetRate; }
// Run divides by the rate, so it must not reach zero.
void Application::SetTargetRate(int rate) { targetRate = std::max(rate, 1); }
int Application::QualityLevel() { return qualityLevel; }
void Application::SetQualityLevel(int level) { qualityLevel = level; }

void Application::Close() {
    isQuitting = true;
    // The quit notices need the components, so they go out before the scene is cleared. Posted
    // calls that have not run are dropped, and the flags are reset last so that Run can start
    // anew; rate and quality level stay.
    GiveNotices();
    Scene::Clear();
    Tweens::Clear();
    for (auto& calls : places) calls.clear();
    posted.Clear();
    pauses = 0;
    isPaused = isQuitting = hasQuit = false;
}

}  // namespace Engine

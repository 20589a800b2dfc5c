/*
 * Sets up graphics, touch and the session id at the start, and keeps the stopwatch for the loading
 * time. The frame rate, quality and resolution follow from the level that DeviceDefine has worked
 * out, so its Init must come before this one. The stopwatch is shared by the static methods, which
 * change it only through Set.
 */
#include "platform/device/LauncherDefine.h"

#include <algorithm>

#include "core/utils/Guid.h"
#include "engine/app/Application.h"
#include "engine/app/Screen.h"
#include "engine/base/Log.h"
#include "engine/time/Clock.h"
#include "engine/ui/EventSystem.h"
#include "platform/device/DeviceDefine.h"

using Engine::Clock;
using Engine::Screen;
using Platform::Device::DeviceDefine;
using Platform::Device::DeviceLevel;

namespace Logic {
namespace {

constexpr double LongestPause = 30 * 60;  // seconds within one session

// Real time that has passed while it ran.
struct Stopwatch {
    double seconds = 0;
    double startedAt = 0;
    bool isRunning = false;
    bool isPaused = false;

    bool Counts() const { return isRunning && !isPaused; }
    double Seconds() const { return seconds + (Counts() ? Clock::RealTime() - startedAt : 0); }
    void Set(bool runs, bool pauses) {
        // Seconds() needs the old flags and the old start, so this line comes first. Started at
        // 10, paused at 14, resumed at 20 and read at 21, the watch gives 4 + 1 = 5.
        seconds = Seconds();
        startedAt = Clock::RealTime();
        isRunning = runs;
        isPaused = pauses;
    }
};
Stopwatch loading;

}  // namespace

std::string LauncherDefine::sessionId_;
Engine::DateTime LauncherDefine::lastPause_;

void LauncherDefine::Init() {
    SetGraphic();
    SetPixelDragThreshold();
    sessionId_ = Utils::NewGuid();
}

void LauncherDefine::SetGraphic() {
    DeviceLevel level = DeviceDefine::GetDeviceLevel();
    Engine::LogInfo("[Launcher] DeviceLevel={}", static_cast<int>(level));
    bool isStrong = level == DeviceLevel::Height;
    Engine::Application::SetTargetRate(isStrong ? 60 : 30);
    Engine::Application::SetQualityLevel(isStrong ? 3 : 0);
    if (!isStrong) SetScreenResolution();
}

void LauncherDefine::SetScreenResolution() {
    Engine::IntPair size = Screen::Resolution();
    // Screens up to 640 wide keep their resolution. Wider ones shrink to 640, or to 720 if they
    // exceed that, with the height in proportion: 1440 x 2880 becomes 720 x 1440.
    if (size.x <= 640) return;
    int width = size.x > 720 ? 720 : 640;
    Screen::SetResolution(
        {width, static_cast<int>(static_cast<float>(size.y) / static_cast<float>(size.x) * static_cast<float>(width))});
}

void LauncherDefine::SetPixelDragThreshold() {
    // The threshold is a hundredth of the shorter side in whole pixels: 1080 gives 10.
    Engine::IntPair size = Screen::Resolution();
    if (auto* events = Engine::EventSystem::Current())
        events->SetDragThreshold(static_cast<float>(std::min(size.x, size.y) / 100));
}

int LauncherDefine::LoadTime() { return static_cast<int>(loading.Seconds() * 1000); }

void LauncherDefine::StarTimeThread() {
    if (loading.isRunning) return;
    loading = {};
    loading.Set(true, false);
}

// Keeps the seconds counted so far, so LoadTime still answers after the stop.
void LauncherDefine::StopTimeThread() { loading.Set(false, loading.isPaused); }

void LauncherDefine::PauseTimeThread(bool isPause) { loading.Set(loading.isRunning, isPause); }

bool LauncherDefine::PauseSessionId(bool isPause) {
    if (isPause) lastPause_ = Clock::Now();
    // Exactly half an hour still belongs to the old session.
    if (isPause || Clock::Now() - lastPause_ <= LongestPause) return false;
    sessionId_ = Utils::NewGuid();
    return true;
}

}  // namespace Logic

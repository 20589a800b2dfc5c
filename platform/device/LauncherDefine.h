#pragma once

#include <string>

#include "engine/time/DateTime.h"

namespace Logic {

// What the start decides about the device, the id under which this session is
// reported, and how long the player has been waiting for the game.
class LauncherDefine {
public:
    static void Init();  // graphics, drag threshold, session

    // The waiting time in milliseconds; pauses don't count.
    static int LoadTime();
    static void StarTimeThread();  // from 0, unless it runs already
    static void StopTimeThread();
    static void PauseTimeThread(bool isPause);

    static const std::string& SessionId() { return sessionId_; }
    // True when the player was away for more than half an hour and a new session begins.
    static bool PauseSessionId(bool isPause);

private:
    static void SetGraphic();
    static void SetScreenResolution();
    static void SetPixelDragThreshold();

    static std::string sessionId_;
    static Engine::DateTime lastPause_;
};

}  // namespace Logic

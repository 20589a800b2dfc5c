#pragma once

#include "engine/scene/Component.h"

namespace Logic {

// Starts the game from the first scene: makes every service that lasts for the
// whole run, one a frame, on its own scene object, and leaves the rest to the
// game manager.
class Launcher : public Engine::Component {
public:
    void FinishSplash() { isSplashFinished_ = true; }  // the start waits for it

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnPause(bool paused) override;

private:
    Engine::Routine Start();

    bool isSplashFinished_ = false;
};

// Makes the classes of this folder known to templates.
void RegisterStartClasses();

}  // namespace Logic

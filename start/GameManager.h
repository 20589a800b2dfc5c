#pragma once

#include "core/utils/ComponentSingleton.h"

namespace Logic {

// Sets the game up once the services exist, then ticks it: OnUpdate goes over the
// message bus every frame, and everything that moves by itself listens there. It
// saves when the game is put away or closed.
class GameManager : public Utils::ComponentSingleton<GameManager> {
public:
    Engine::Routine Setup();
    static bool IsReady() { return Instance() && Instance()->hasInit_; }  // the first screen has come

    // The save was replaced: builds everything on it anew. The tick goes on meanwhile.
    void ReloadSetUp();

    static void StampVersions();  // notes in the save who writes it
    static void QuitGame();       // as the player asks for it

protected:
    void OnUpdate() override;
    void OnPause(bool paused) override;
    void OnQuit() override;

private:
    Engine::Routine ReSetup();

    bool hasInit_ = false;
};

}  // namespace Logic

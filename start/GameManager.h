#pragma once

#include "core/utils/ComponentSingleton.h"

namespace Logic {

// Sets the game up once the services exist, then ticks it: OnUpdate goes over the
// message bus every frame, and everything that moves by itself listens there. It
// saves when the game is put away, loses the focus or is closed, and begins the days
// of a game that stays open: LiveOn tells how.
class GameManager : public Utils::ComponentSingleton<GameManager> {
public:
    Engine::Routine Setup();
    static bool IsReady() { return Instance() && Instance()->hasInit_; }  // the first screen has come

    // The save was replaced: builds everything on it anew. The tick goes on meanwhile, and another save may come.
    void ReloadSetUp();

    static void StampVersions();  // notes in the save who writes it
    static void QuitGame();       // as the player asks for it

protected:
    void OnUpdate() override;
    void OnPause(bool paused) override;
    void OnQuit() override;

private:
    Engine::Routine ReSetup();
    void KeepSave();
    void LiveOn();

    bool hasInit_ = false;
    bool isReloading_ = false, isSaveNew_ = false;  // the save was replaced, and nothing was built on it yet
    bool hasFocus_ = true;
    bool isFailureTold_ = false;  // that nothing can be saved
};

}  // namespace Logic

#pragma once

#include <array>

#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace Engine {
class ClipPlayer;
}

namespace UI {

class LevelVictoryUI;

namespace Level {

// A won level as it was celebrated before: with the player's coins and stars above, and the way
// to the next chest below. Opened with the six numbers of WinProgress::Result.
class LevelVictoryPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }
    void InAnimComplete() override;

private:
    struct Totals {
        int oldStars, newStars, oldCoins, newCoins, oldOwn, newOwn;  // own: those of the level
    };

    void ShowDifficulty();
    void ShowExtras();
    void ShowStars(int count);
    Engine::Routine ShowStar(int index);
    Engine::Routine AllowButtons();
    void CountUp();

    void OnNext();
    void OnReplay();
    void AfterChest(Action then);  // opens the chest first when this level has earned it
    static void GoHome();

    LevelVictoryUI* ui_ = nullptr;
    Core::PageEvents events_;
    std::array<Engine::ClipPlayer*, 3> stars_{};
    Totals totals_{};
    float barWidth_ = 0;  // of the way to the chest
    bool starIsFlying_ = false, isClicked_ = false;
};

}  // namespace Level
}  // namespace UI

#pragma once

#include <array>
#include <functional>

#include "core/config/TableEnums.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"
#include "ui/level/SalesBoard.h"

namespace Engine {
class ClipPlayer;
class Image;
}  // namespace Engine

namespace UI {

class LevelVictoryTestUI;

namespace Level {

// A main level was won: its stars come flying, the score counts up, and the player goes
// on or plays it once more. All is saved already. Nothing can be pressed before the
// first star has landed.
class LevelVictoryTestPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override;
    void Clear() override;

private:
    struct Star {
        Engine::Node* picture;
        Engine::ClipPlayer* animation;
        Engine::Image* socket;
    };
    using LevelMode = Data::Level::LevelMode;

    void ShowTexts(LevelMode mode);
    void ShowDifficulty(LevelMode mode);
    void ShowStars(int count);
    Engine::Routine ShowStar(Star star, int index);
    Engine::Routine ShowSplash();
    Engine::Routine WaitForStar();
    void CountScore(int total);

    bool CanPress() const { return !hasNext_ && !hasReplay_ && !starIsFlying_; }
    void OnBtnNextClicked();
    void OnBtnReplayClicked();
    Engine::Routine Leave(std::function<void()> onwards);

    LevelVictoryTestUI* ui_ = nullptr;
    Core::PageEvents events_;
    SalesBoard sales_;
    std::array<Star, 3> stars_{};
    bool hasNext_ = false, hasReplay_ = false;
    bool starIsFlying_ = false;
    Engine::RoutineHandle leave_;
    std::function<void()> clearCall_;  // what follows once the page is gone
};

}  // namespace Level
}  // namespace UI

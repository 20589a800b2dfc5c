#pragma once

#include <array>

#include "ui/effects/PfxInfo.h"

namespace Config {
struct ConfStage;
}
namespace UI {
class GamePlayUI;
namespace Core {
class PageEvents;
}
}  // namespace UI

namespace UI::GamePlay {

// The score of a main level with its bar and three stars. It runs after the real
// score, and each star flies to its place when that score reaches it.
class ScoreBar {
public:
    explicit ScoreBar(GamePlayUI& ui);
    void Listen(Core::PageEvents& events);

    void TakeScore();   // as the game has it
    void PlaceStars();  // along the bar
    void Start();       // a level with a score begins
    void Step();
    void RemoveStars();  // that still fly

private:
    static constexpr int StarCount = 3;
    struct Star {
        Engine::Node* mark;
        Engine::Node* lit;
        Engine::Vec3 start;  // where it appears
        ::Pool::Ref<View::Effect::Pfx::Base::PfxInfo> flight = {};
    };

    void AddScore(Data::Play::Game::AddScoreReason reason);
    void SetTotal(int total);
    void ShowScore();
    void CheckStars();
    void Fly(Star& star);

    GamePlayUI& ui_;
    std::array<Star, StarCount> stars_;
    float width_;
    int total_ = 0, shown_ = 0, step_ = 1;
    int starsLit_ = 0;
    const Config::ConfStage* stage_ = nullptr;
};

}  // namespace UI::GamePlay

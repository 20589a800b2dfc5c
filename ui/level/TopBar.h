#pragma once

namespace UI {
class GamePlayUI;
namespace Core {
class PageEvents;
}
}  // namespace UI

namespace UI::GamePlay {

class ScoreBar;

// The top of a level. Each kind of game has a panel of its own there: score and
// goals, or what a running event collects instead of goals; coins of the sign-in or
// of the daily challenge; rescued birds; found letters.
class TopBar {
public:
    TopBar(GamePlayUI& ui, ScoreBar& score) : ui_(ui), score_(score) {}
    void Listen(Core::PageEvents& events);

    void Start();       // a game starts
    void LiftClouds();  // in every frame

private:
    void ShowPanel();
    void ShowGoalIcon();
    void StartSign();
    void StartDailyChallenge();
    void ShowLetters();
    void ShowPots(int saved);
    void ShowCoins();
    void OnAddCoin(int coins);
    void FitBackground();

    GamePlayUI& ui_;
    ScoreBar& score_;
    bool isShowingGoals_ = false;  // not what an event collects
    int goals_ = 0;
    int coins_ = 0, coinMax_ = 0;
    int potMax_ = 0;
    float cloudsY_ = 0;  // where they hang while more rows are behind them
    float shownCloudsY_ = 0;
};

}  // namespace UI::GamePlay

#pragma once

#include <functional>

namespace UI {

class GameLevelUI;

namespace GameLevel {

// On the corner of the play button: the extra moves that the player brings along. It counts
// up as they arrive.
class AddMoveBadge {
public:
    explicit AddMoveBadge(GameLevelUI& ui);
    void Open(bool hasNews);                                     // the map opens, perhaps with rewards to be shown
    void CatchUp();                                              // ... all have been
    void Add(int moves, float flyTime);                          // they are on their way
    void ShowReward(std::function<void()> callback, int moves);  // for somebody who comes back after a long time

private:
    void Show(int moves);
    void ShowNumber(int moves);
    void CountUp(int from, int to, int moves);

    GameLevelUI& ui_;
    int shown_ = 0;
};

}  // namespace GameLevel
}  // namespace UI

#pragma once

#include <string>

#include "autoplay/Dice.h"
#include "autoplay/ScreenHands.h"
#include "autoplay/life/Books.h"
#include "autoplay/life/Diary.h"

namespace Game {

struct Touchable;

// Somebody who has the game on the phone: plays levels, taps what is to be seen, most
// curious about what was tried least, and comes back to the map. Sees only the screen.
//
// A sitting may break off at any moment: then the game is ended as it stands, and whoever
// sits down again finds a new one.
class Person : private ScreenHands {
public:
    explicit Person(Diary& diary);

    enum class Farewell { PutAway, Ended };  // the game waits in the background, or is gone
    Farewell Sit();

private:
    struct Enough {};  // thrown when the game is ended in the middle of something

    void Arrive();  // until the game has started, or come back
    void Collect();
    void PlayLevels();
    void PlayLevel();
    void LookAround();
    void TryButton();
    void TapAgain(const Touchable& button);
    void Scroll();
    void Interrupt();  // the phone does
    void GoHome();

    void Frames(float seconds) override;

    Diary& diary_;
    Books books_;
    Dice dice_;
    int popUps_ = 0;  // of this sitting, while the person only wants to see the map
    double end_ = 0;  // in game time: the game is ended then
};

}  // namespace Game

#pragma once

#include <string>

#include "autoplay/life/Books.h"
#include "autoplay/life/Harvest.h"
#include "autoplay/life/LivingHands.h"

namespace Game {

struct Touchable;

// Somebody who has the game on the phone: plays levels, taps what is to be seen, most curious about what was tried
// least, and comes back to the map. Sees only the screen. Habits.h tells what the person is like.
//
// A sitting may break off at any moment, with whatever is open then: the game waits for the next one as it stands,
// or it is ended, and whoever sits down again finds a new one.
class Person : private LivingHands {
public:
    explicit Person(Diary& diary);

    enum class Farewell { PutAway, LeftOpen, Ended };  // the game waits in the background, or on the screen, or is gone
    Farewell Sit();
    void StayAway(Engine::DateTime until);  // by the phone's clock, while the game is left open
    void Close() { books_.Close(); }        // the game has ended

private:
    // Thrown in the middle of something.
    struct Enough {};      // the game is ended
    struct Distracted {};  // ... or left as it is

    void Arrive();  // until the game has started, or come back
    void Collect();
    void Shop();
    void SignIn();
    Farewell JustPlay();
    void PlayLevels();
    void PlayLevel();
    void TakeBullet();
    bool BuyMoves();
    void LookAround();
    void TryButton();
    void TapAgain(const Touchable& button);
    void Scroll();
    void PressBack();
    void Interrupt();  // the phone does
    void GoHome();

    void Frames(float seconds) override;
    void TurnToPages();

    Books books_;
    Harvest harvest_;
    bool isAway_ = false;
    double end_ = 0;  // in game time: the game is ended then
};

}  // namespace Game

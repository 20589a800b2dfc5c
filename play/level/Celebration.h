#pragma once

#include <functional>

namespace Logic::Play {

// What is played when a level is won: the win effect, and a bubble for each move that
// was left, which flies out of the counter and bursts. The player may skip it; all that
// it starts is known to the presentation hub, which then stops it.
class Celebration {
public:
    static constexpr float EffectTime = 2.66f;

    // Begins anew; earlier ones are forgotten.
    void Start(int moves, float flyDelay, bool hasScore);
    void Update();  // every frame of the view phase

    // How every win begins to be shown: the page takes touches again and hears of it.
    static void Announce();
    // The win effect, over low music.
    static void ShowWin(float delay, float duration, std::function<void()> then = {});
    static void After(float seconds, std::function<void()> step);  // not when it is skipped
    static float FlyInterval();                                    // between two bubbles

private:
    void LaunchBubble(float delay) const;

    int moves_ = 0, launched_ = 0;
    float flyDelay_ = 0;
    bool hasScore_ = false;  // each burst counts up the score
};

}  // namespace Logic::Play

#pragma once

#include "autoplay/Dice.h"
#include "autoplay/ScreenHands.h"
#include "autoplay/life/Diary.h"

namespace Game {

// Fingers as people have them. They rest on a button for a moment, take the bubble from the launcher as well
// as the sky above it, and hold still before they let go. What they aim at must show the way, and what they let go
// must fly.
class LivingHands : public ScreenHands {
public:
    explicit LivingHands(Diary& diary) : diary_(diary) {}

    void Tap(Engine::Vec2 place) override;
    bool Shoot(Engine::Vec2 touch) override;
    void StopList(Engine::Vec2 place);  // while it glides, by a finger that rests there

protected:
    Engine::Vec2 PutDown(Engine::Vec2 launcher, Engine::Vec2 end) override;
    void Hesitate() override;

    Diary& diary_;
    Dice dice_;

private:
    enum class Grip { Sky, Still, Launcher };

    Grip grip_ = Grip::Sky;
    bool isWayShown_ = true;  // when the last shot was let go
};

}  // namespace Game

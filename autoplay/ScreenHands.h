#pragma once

#include "autoplay/Finger.h"
#include "autoplay/Hands.h"

namespace Game {

// Plays the real game with one finger, frame by frame. It waits like a patient
// person and throws when a level doesn't go on.
class ScreenHands : public Logic::Hands {
public:
    ScreenHands();  // takes the place of the mouse and the keys

    virtual void Frames(float seconds);
    virtual void Tap(Engine::Vec2 place);                           // in pixels of the screen
    void Slide(Engine::Vec2 from, Engine::Vec2 to, float seconds);  // the finger stays down
    void Release();
    void Press(Engine::Key key);

    bool IsWaiting() const override;
    bool Shoot(Engine::Vec2 touch) override;
    bool Switch() override { return Use("SwitchBtn"); }
    bool ChooseItem(Data::Play::Panel::PanelDataType type) override;

protected:
    static constexpr float Patience = 20;  // seconds that a turn may take

    // True as soon as the player may act again, or the level is over.
    virtual bool WaitForTurn();
    // Where a finger that shoots comes down, between the launcher and the end of its aim; and the moment before it lets go.
    virtual Engine::Vec2 PutDown(Engine::Vec2 launcher, Engine::Vec2 end);
    virtual void Hesitate() { Frames(hesitation_); }
    Finger& GetFinger() const { return *finger_; }

    float frameTime_ = 1.0f / 60;
    float hesitation_ = 0;  // seconds before a shot is let go

private:
    bool Use(const char* button);
    void FollowTutorial();

    Finger* finger_;
};

}  // namespace Game

#pragma once

#include <string>
#include <vector>

#include "autoplay/Dice.h"
#include "autoplay/Finger.h"
#include "autoplay/Hands.h"

namespace Game {

// A button or switch that nothing covers just now.
struct Touchable {
    std::string name;
    Engine::Vec2 place;  // in pixels of the screen
};
std::vector<Touchable> FindTouchables();

// A sentence for everything that should not be so while a level waits for a shot.
std::vector<std::string> FindLeftovers();

// A rough, impatient player. It taps whatever there is, once or many times, drags, keeps
// its finger down, presses the back key and puts the phone away, at any moment, on a phone
// that stutters and whose date jumps. In between it plays, so that levels are won and lost too.
// The same seed does the same; the log tells what. It never leaves the game.
class Monkey : private Logic::Hands {
public:
    Monkey(Finger& finger, int seed) : finger_(finger), dice_(seed) {}

    void Play(float seconds);

private:
    void TapButton();
    void RushOn();
    void TapAnywhere();
    void Drag();
    void HoldOn();
    void PressBack();
    void PutAway();
    void ChangeDay();
    void Stutter();
    void Wait();
    void PlayFast();

    bool IsWaiting() const override;
    bool Shoot(Engine::Vec2 touch) override;
    bool Switch() override { return false; }
    bool ChooseItem(Data::Play::Panel::PanelDataType) override { return false; }

    void Tap(Engine::Vec2 place);
    void Press(Engine::Vec2 place);
    void MoveTo(Engine::Vec2 place, int frames);
    void Lift();
    void Frames(int count);
    Engine::Vec2 Choose(const std::vector<Touchable>& buttons);
    Engine::Vec2 Anywhere();

    Finger& finger_;
    Dice dice_;
    int longFrames_ = 0;  // that are still to come
};

}  // namespace Game

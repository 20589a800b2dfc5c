#pragma once

#include <optional>

#include "engine/base/Math.h"
#include "engine/motion/Tween.h"

namespace Engine {
struct PointerEvent;
}
namespace UI {
class GamePlayUI;
namespace Core {
class PageEvents;
}
}  // namespace UI

namespace UI::GamePlay {

class LauncherRing;

// Turns the finger into an aim and a shot, and its tap on the launcher into a swap.
// The board draws the aim line; here are the arrow over the launcher and the top of
// the page, which fades while it would be in the way.
//
// What a finger means here, beside what the event system makes of it:
//
//   the finger                      while it is down     let go
//   ------------------------------  -------------------  ---------------------------------
//   is above the launcher           an aim               a shot
//   is on the launcher or below     nothing              nothing; a short tap swaps, and any
//                                                        while a lesson allows no aim
//   waits for play to allow an aim  an aim, once it may  nothing before that
//   came too early, as a second     an aim               nothing: it meant what has closed
//   tap on something may, or while
//   the card of a new bubble stands
//   was lost                        nothing              nothing
class AimInput {
public:
    AimInput(GamePlayUI& ui, const LauncherRing& ring);
    void Listen(Core::PageEvents& events);

    void LetShoot() { canShoot_ = true; }  // the launcher stands in its place
    void Resume();                         // play is at rest
    void Drop();                           // an aim that was kept for later is forgotten
    void HideArrow();

private:
    void Aim();
    void AimAtLast();
    void Release(const Engine::PointerEvent& event);
    void EndDragTime();
    void OnSwitch();
    void UpdateArrow();
    void FitArrow();
    void ColorArrow();
    void ShowTop();
    void FadeTop(float alpha);
    Engine::Vec3 Launcher() const;
    float TurnToward(Engine::Vec3 point, float present) const;
    // Where the aim points, or none below the launcher.
    std::optional<Engine::Vec3> AimPoint(Engine::Vec3 finger) const;

    GamePlayUI& ui_;
    const LauncherRing& ring_;
    bool canShoot_ = false;
    bool choosing_ = false;    // a finger aims
    bool isShowLine_ = false;  // ... and its time is counted
    bool isArrowHidden_ = true;
    Engine::Vec2 oldPointer_;              // where the aim was last drawn; nowhere while it could not be
    double pressTime_ = 0;                 // of the launcher
    bool isTap_ = false;                   // ... was short, and no aim
    float topAlpha_ = 1;                   // where it fades to
    std::optional<Engine::Vec3> landing_;  // what the aim shows now
    float arrowScale_;                     // with room enough
    Engine::Tween arrowFade_, topFade_;
};

}  // namespace UI::GamePlay

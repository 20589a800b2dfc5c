/*
 * Turns shots, items and taps into the moves of one finger and steps the application so that the
 * game sees them. Time passes only through Frames, and the finger changes between frames. A shot
 * follows the tutorial, slides to its aim, lets go and then waits in WaitForTurn; buttons go
 * through Use and wait there as well.
 */
#include "autoplay/ScreenHands.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <stdexcept>

#include "autoplay/WayHome.h"
#include "engine/app/Application.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Node.h"
#include "engine/ui/UiRect.h"
#include "guide/GuideManager.h"
#include "play/flow/AimRange.h"
#include "play/model/PlayDataManager.h"

namespace Game {

using namespace Engine;
using Data::Play::Panel::PanelDataType;

namespace {

constexpr float TouchTime = 0.1f;  // a finger rests on a button for that long at least
constexpr float AimTime = 0.3f;
constexpr float Edge = 0.1f;     // of the screen, in the world
constexpr float TouchSlip = 20;  // pixels that a finger moves while it aims

}  // namespace

// Input owns the finger from here on; finger_ only points at it, to steer it.
ScreenHands::ScreenHands() {
    auto finger = std::make_unique<Finger>();
    finger_ = finger.get();
    Input::SetSource(std::move(finger));
}

// Rounds to whole frames: at 1/60, 0.1 seconds are 6 steps, and less than half a frame is none.
void ScreenHands::Frames(float seconds) {
    for (float left = seconds; left > frameTime_ / 2; left -= frameTime_) Application::Step(frameTime_);
}

void ScreenHands::Tap(Vec2 place) {
    finger_->next.pointer.position = place;
    finger_->Press();
    Frames(TouchTime);
    finger_->Release();
    Frames(frameTime_ * 2);
}

void ScreenHands::Slide(Vec2 from, Vec2 to, float seconds) {
    finger_->next.pointer.position = from;
    finger_->Press();
    Frames(frameTime_);
    // The finger has rested at from for one frame already. For 0.3 seconds 18 steps follow, the
    // last one at to; for 0 seconds there is none, and it stays at from.
    for (float time = frameTime_; time < seconds + frameTime_ / 2; time += frameTime_) {
        finger_->next.pointer.position = Mix(from, to, std::min(time / seconds, 1.0f));
        Frames(frameTime_);
    }
}

void ScreenHands::Release() {
    finger_->Release();
    Frames(frameTime_);
}

void ScreenHands::Press(Key key) {
    finger_->next.keys[static_cast<int>(key)] = true;
    Frames(frameTime_ * 2);
}

// --- in a level

bool ScreenHands::IsWaiting() const { return IsInLevel(); }

// Some allow no shot before the player has pressed what they point at.
void ScreenHands::FollowTutorial() {
    if (Logic::Guide::GuideManager::Instance()->CanOperate()) return;
    for (const char* hand : {"GuideFingerPress", "GuideBulletFingerPress", "GuideBulletFingerPressFlip"}) {
        Node* pointer = FindVisible(hand);
        if (!pointer) continue;
        Tap(Camera::Main()->WorldToScreen(pointer->Position()).XY());
        return Frames(1);
    }
}

bool ScreenHands::Shoot(Vec2 touch) {
    FollowTutorial();
    Node* launcher = FindVisible("Round");
    if (!launcher) throw std::runtime_error("the launcher is not there");
    float side = Camera::View().width / 2 - Edge;  // a finger stays on the glass
    // Scales both parts, so the direction stays: with a side of 3, (6, 4) becomes (3, 2). The lift
    // to Lowest comes afterwards, as scaling could push y below it again.
    if (std::abs(touch.x) > side) touch = touch * (side / std::abs(touch.x));
    touch.y = std::max(touch.y, Logic::Play::AimRange::Lowest);
    Vec2 end = Camera::Main()->WorldToScreen(launcher->Position() + Vec3(touch)).XY();
    Slide(PutDown(Camera::Main()->WorldToScreen(launcher->Position()).XY(), end), end, AimTime);
    Hesitate();
    finger_->Release();
    return WaitForTurn();
}

Vec2 ScreenHands::PutDown(Vec2, Vec2 end) { return end - Vec2(0, TouchSlip); }

bool ScreenHands::ChooseItem(PanelDataType type) {
    return Use(type == PanelDataType::Bomb ? "Bomb2" : type == PanelDataType::Laser ? "Laser2" : "Cancel");
}

bool ScreenHands::Use(const char* button) {
    Node* node = FindVisible(button);
    if (!node) return false;  // not back yet after a bomb
    Vec2 middle = node->Rect() ? node->Rect()->LocalRect().Center() : Vec2{};
    Tap(Camera::Main()->WorldToScreen(node->ToWorld(middle)).XY());
    return WaitForTurn();
}

bool ScreenHands::WaitForTurn() {
    const auto& play = *Data::Play::PlayDataManager::Instance();
    Frames(0.3f);
    // Patience counts from here, after the first 0.3 seconds. A level that is over leaves the loop
    // before the limit can throw.
    for (float waited = 0; !IsWaiting(); waited += 0.1f) {
        if (play.IsGameEnd || play.IsMoveUseUp()) break;
        if (waited > Patience) throw std::runtime_error("the level doesn't go on");
        Frames(0.1f);
    }
    return true;
}

}  // namespace Game

/*
 * Runs a small game on a tree of nodes, steered by way_, which sets the chick's height and swing
 * and the pace of the burrs. OnUpdate handles a tap first, then moves the chick by its mood: a
 * burr's touch turns Calm to Scared, reaching the top turns it back, and the nest turns it to
 * Glad, after which Rejoice reports the win. Both "win" and "skip" leave through End.
 */
#include "device/services/SaveChick.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "device/Dialogs.h"
#include "engine/app/Input.h"
#include "engine/app/Screen.h"
#include "engine/base/Random.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Template.h"
#include "engine/time/Clock.h"
#include "engine/ui/UiRect.h"

namespace Device {
namespace {

using Engine::Node;
using Engine::Vec2;

// Canvas units and seconds.
constexpr float Top = 470, Nest = -560, Swing = 120;
// WayHome and WayUp are the times for the full way, so a chick scared at the halfway point is back
// up after 0.7 seconds.
constexpr float WayHome = 16, WayUp = 1.4f, Joy = 1.6f;
constexpr float Beyond = 140, Spread = 420;  // the edge; up and down
constexpr float FirstPause = 1.5f, LastPause = 0.8f, FirstSpeed = 190, LastSpeed = 330;
constexpr float Touch = 185, Finger = 125;

// In the order of Mood, as SetMood uses its value as the index.
constexpr const char* Moods[] = {"Calm", "Scared", "Glad"};

Vec2 PlaceOf(const Node& node) { return node.Rect()->AnchoredPosition(); }
float Length(Vec2 way) { return std::hypot(way.x, way.y); }
float Between(float first, float last, float part) { return first + (last - first) * part; }

// The node lives on until the tween ends, so callers take it off burrs_ at once and it can neither
// hurt nor be hit again.
void Pop(Node& node) {
    Engine::ScaleTo(node, {0, 0, 1}, 0.16f).SetEase(Engine::Ease::InBack).OnComplete([&node] { node.Destroy(); });
}

}  // namespace

void SaveChick::OnCreate() {
    SayAll(GetNode());
    chick_ = GetNode().Child("Chick");
    bubble_ = chick_->Child("Bubble");
    skip_ = GetNode().Find("Top/Skip");
    StandBelowNotch();
    SetMood(Mood::Calm);
    Place();
}

void SaveChick::StandBelowNotch() {
    const Engine::ScreenProfile& screen = Engine::Screen::Profile();
    // The safe area is measured from below. With a height of 2400, y of 0 and a safe height of
    // 2300, the notch is 100 pixels; a canvas 540 wide on 1080 pixels makes that 50 units.
    float notch = static_cast<float>(screen.height) - screen.safeArea.y - screen.safeArea.height;
    float perPixel = GetNode().Rect()->Width() / static_cast<float>(screen.width);
    GetNode().Child("Top")->Rect()->SetAnchoredPosition({0, -notch * perPixel});
}

void SaveChick::OnUpdate() {
    float time = Engine::Clock::FrameTime();
    const Engine::Pointer& pointer = Engine::Input::GetPointer();
    if (Engine::Camera* camera = Engine::Camera::Main(); camera && pointer.down) {
        Engine::Vec3 world = camera->ScreenToWorld(pointer.position);
        // The button comes before the burrs, so a tap on it does not pop one that flies over it.
        if (skip_->Rect()->LocalRect().Contains(skip_->ToLocal(world).XY())) return End("skip");
        PopBurrAt(GetNode().ToLocal(world).XY());
    }
    // A glad chick is not moved here, which leaves its position to the tween from Land.
    if (mood_ == Mood::Calm) Drift(time);
    else if (mood_ == Mood::Scared) FlutterUp(time);
}

void SaveChick::Drift(float time) {
    way_ += time / WayHome;
    sway_ += time;
    // Placed before Land, whose hop starts from where the chick stands.
    Place();
    if (way_ >= 1) return Land();
    untilBurr_ -= time;
    if (untilBurr_ <= 0) SendBurr();
    MoveBurrs(time);
}

void SaveChick::FlutterUp(float time) {
    way_ -= time / WayUp;
    Place();
    if (way_ > 0) return;
    // The last step can overshoot zero, so the way is set back before the next drift.
    way_ = 0;
    untilBurr_ = FirstPause;
    SetMood(Mood::Calm);
}

void SaveChick::Land() {
    ClearBurrs();
    SetMood(Mood::Glad);
    // Eight loops of 0.2 seconds fill the 1.6 seconds of Joy, so change them together.
    Engine::MoveLocalTo(*chick_, chick_->LocalPosition() + Engine::Vec3{0, 46, 0}, 0.2f).SetLoops(8, true);
    StartRoutine(Rejoice());
}

Engine::Routine SaveChick::Rejoice() {
    co_await Engine::Seconds(Joy);
    End("win");
}

// They come from both sides, the faster the nearer the nest is.
void SaveChick::SendBurr() {
    // Halfway down the pause is 1.15 seconds. It is set before the template is tried, so a missing
    // one is not asked for again every frame.
    untilBurr_ = Between(FirstPause, LastPause, way_);
    Node* burr = Engine::Template::Make("Phone/Burr", GetNode().Child("Burrs"));
    if (!burr) return;
    float side = Engine::RandomInt(0, 2) == 0 ? -1.0f : 1.0f;
    float edge = GetNode().Rect()->Width() / 2 + Beyond;
    burr->Rect()->SetAnchoredPosition({side * edge, PlaceOf(*chick_).y + Engine::RandomFloat(-Spread, Spread)});
    burrs_.push_back(burr);
}

void SaveChick::MoveBurrs(float time) {
    float step = Between(FirstSpeed, LastSpeed, way_) * time;
    for (Node* burr : burrs_) {
        Vec2 way = PlaceOf(*chick_) - PlaceOf(*burr);
        // Beyond this test the distance is at least Touch, so the division below never meets a
        // zero. The return is needed too, because ClearBurrs empties the list that this loop
        // walks.
        if (Length(way) < Touch) {
            ClearBurrs();
            return SetMood(Mood::Scared);
        }
        burr->Rect()->SetAnchoredPosition(PlaceOf(*burr) + way * (step / Length(way)));
    }
}

void SaveChick::PopBurrAt(Vec2 finger) {
    // One tap pops one burr, the oldest within reach.
    auto hit = std::ranges::find_if(burrs_, [&](Node* burr) { return Length(PlaceOf(*burr) - finger) < Finger; });
    if (hit == burrs_.end()) return;
    Pop(**hit);
    burrs_.erase(hit);
}

void SaveChick::ClearBurrs() {
    for (Node* burr : std::exchange(burrs_, {})) Pop(*burr);
}

void SaveChick::Place() {
    // The swing shrinks along the way, to at most 60 units at half and none at the nest, so the
    // chick lands in the middle.
    float x = std::sin(sway_ * 0.9f) * Swing * (1 - way_);
    chick_->Rect()->SetAnchoredPosition({x, Between(Top, Nest, way_)});
    chick_->SetLocalAngles({0, 0, std::sin(sway_ * 1.7f) * 6 * (1 - way_)});
}

void SaveChick::SetMood(Mood mood) {
    mood_ = mood;
    for (int i = 0; i < 3; ++i) chick_->Child(Moods[i])->SetActive(i == static_cast<int>(mood));
    bubble_->SetActive(mood == Mood::Calm);
}

void SaveChick::End(const char* path) {
    // Say is emptied before it is called, so a skip during the joy keeps the later "win" silent.
    if (auto say = std::exchange(Say, {})) say(path);
}

}  // namespace Device

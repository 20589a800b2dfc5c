/*
 * Shows an element's direction by turning the part that its template names. Init sets the part's
 * angle at once, and RotateDir or Rotate moves it by a tween. The arrow and pac-man look the angle
 * up in SetDir, which keeps the old one for a direction without an entry. Aimed creatures and
 * gears hold their tween and kill it before they begin another.
 */
#include "play/view/element/TurningViews.h"

#include <cmath>

#include "play/view/PlayViewDefine.h"

namespace View::Play::Element {
namespace {

using Engine::Vec3;
using Utils::HexDir;

// Degrees by direction, from Left on clockwise.
constexpr float ArrowAngles[] = {180, 120, 60, 0};  // it never points down
// A y of 180 mirrors it for the three directions to the right, so that it isn't upside down there.
constexpr Vec3 PacManAngles[] = {{0, 0, 0}, {0, 0, -60}, {0, 180, -60}, {0, 180, 0}, {0, 180, 60}, {0, 0, 60}};
constexpr float AimedAngles[] = {90, 30, -30, -90, -150, 150, 0};

// Where an arrow is put before it flips, so that it swings through below.
constexpr float BeforeFlipToLeft = 359.9f, BeforeFlipToRight = -179.9f;

constexpr int MovingOrder = 250;  // above all other elements

Vec3 OnScreen(float angle) { return {0, 0, angle}; }

}  // namespace

// --- arrow

void ArrowView::Init(ElementData& data) {
    TurningView::Init(data);
    SetDir(Data->Dir);
    Part().SetAngles(OnScreen(angle_));
}

void ArrowView::SetDir(HexDir dir) {
    auto index = static_cast<std::size_t>(dir);
    if (index < std::size(ArrowAngles)) angle_ = ArrowAngles[index];
}

void ArrowView::RotateDir(float time, std::function<void()> callback) {
    SetDir(Data->Dir);
    // Right to left would be exactly half a turn, 0 to 180, which could go either way. From 359.9
    // the way down to 180 is the shorter one and passes 270, which is below.
    if (Data->Dir == HexDir::Left && Data->LastDir == HexDir::Right) Part().SetAngles(OnScreen(BeforeFlipToLeft));
    if (Data->Dir == HexDir::Right && Data->LastDir == HexDir::Left) Part().SetAngles(OnScreen(BeforeFlipToRight));
    Engine::RotateTo(Part(), OnScreen(angle_), time).OnComplete(std::move(callback));
}

// --- pac-man

void PacManView::Init(ElementData& data) {
    TurningView::Init(data);
    SetDir(Data->Dir);
    Part().SetAngles(angles_);
}

void PacManView::SetDir(HexDir dir) {
    if (dir != HexDir::None) angles_ = PacManAngles[static_cast<int>(dir)];
}

void PacManView::RotateDir(float time, std::function<void()> callback) { RotateDir(Data->Dir, time, std::move(callback)); }

void PacManView::RotateDir(HexDir dir, float time, std::function<void()> callback) {
    SetDir(dir);
    Engine::RotateTo(Part(), angles_, time).OnComplete(std::move(callback));
}

void PacManView::PlayMove() {
    SetLayer(MovingOrder);
    Play("piranha_move", false);
}

void PacManView::EndMove() {
    SetLayer(RestOrder);
    PlayIdle();
}

// --- monkey and octopus

void AimedView::Init(ElementData& data) {
    TurningView::Init(data);
    Turn(Data->InitDir, 0);
    isReady_ = false;
}

void AimedView::RotateDir(HexDir dir, float time, bool force, bool isResume) {
    // With the same direction, force still gets it ready and isResume still calms it, but neither
    // turns the part again.
    if (dir == curDir_ && !force && !isResume) return;
    if (dir != curDir_) Turn(dir, time);
    SetReady(dir != HexDir::None && !isResume);
}

void AimedView::Turn(HexDir dir, float time) {
    curDir_ = dir;
    turn_.Kill();
    Vec3 angles = OnScreen(AimedAngles[static_cast<int>(dir)]);
    if (time > 0) {
        turn_ = Engine::RotateLocalTo(Part(), angles, time);
    } else {
        Part().SetLocalAngles(angles);
    }
}

void AimedView::SetReady(bool isReady) {
    // Only a change starts an animation, so a repeated call doesn't restart the loop.
    if (std::exchange(isReady_, isReady) == isReady) return;
    isReady ? Play(ready_, true) : PlayIdle();
}

void OctopusView::Init(ElementData& data) {
    AimedView::Init(data);
    if (auto* octopus = dynamic_cast<Data::Play::Element::OctopusData*>(&data))
        SetSkin(PlayViewDefine::GetSkinName(octopus->PaintColor));
}

// --- gear

void GearView::Init(ElementData& data) {
    TurningView::Init(data);
    Part().SetLocalAngles({});  // the last turn may have been broken off
}

void GearView::Rotate(float angle, float time, bool back) {
    turn_.Kill();
    // Whole turns are dropped first: 370 and a step of 60 give 70, not 430.
    float target = std::fmod(Part().Angles().z, 360.0f) + angle;
    turn_ = Engine::RotateLocalTo(Part(), OnScreen(target), time);
    // With back, the second loop undoes the first, and the gear ends where it began.
    back ? turn_.SetLoops(2, true) : turn_.SetEase(Engine::Ease::InBack);
}

}  // namespace View::Play::Element

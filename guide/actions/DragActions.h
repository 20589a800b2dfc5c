#pragma once

#include "engine/motion/Tween.h"
#include "guide/GuideGroup.h"
#include "guide/actions/ShownEffect.h"
#include "play/model/Hex.h"

// Fingers that show how to aim, with the aim line following them. They go on until their
// step ends. Heights are counted from the bubble in the launcher.
namespace Logic::Guide::Actions {

using Engine::Vec3;

enum class MoveType { MoveX, MoveY, Move };

struct GuideActionDragConfig {
    Vec3 Start, End;
    MoveType Move = MoveType::Move;
    int Loop = 1;  // movements, there and back in turn; -1: until the step ends
    float DurationOnce = 1.5f;
    float Delay = 0;           // before the finger leaves at last
    int TarX = -1, TarY = -1;  // column and row of the cell that is ringed; below 1: none
    bool IsSingle = true;      // ringed at the end of the way there, otherwise of the way back
};

// What they have in common.
class DragAction : public GuideAction {
public:
    void OnStart() final;
    void OnUpdate() override;
    void OnDeed(const GuideDeed& deed) override {
        if (deed.kind == GuideDeed::Kind::Operate) End();  // from now on the line is the player's own
    }
    void OnRelease() override { End(); }

protected:
    explicit DragAction(float totalTime) : totalTime_(totalTime) {}
    virtual void Demonstrate() = 0;  // the launcher is there

    Vec3 FromLauncher(Vec3 place) const { return {place.x, launcher_.y + place.y, 0}; }
    Vec3 Launcher() const { return launcher_; }
    static Vec3 CellPlace(Utils::Hex cell);
    Engine::Node* ShowFinger(Vec3 place);  // none when the effect is lost
    void ShowRing(Vec3 place, float seconds);
    Engine::Tween Aiming(Engine::Tween move);  // the line follows the finger
    void Play(Engine::Sequence& sequence) { sequence_ = sequence; }
    void HideFinger();

private:
    void Aim();
    void End();

    Vec3 launcher_;
    ShownEffect finger_, ring_;
    Engine::Tween sequence_;
    bool hasEnded_ = false;
    float totalTime_, timer_ = 0;  // seconds; the action has done its part then
};

// Along a way of its own.
class GuideDragAction : public DragAction {
public:
    explicit GuideDragAction(const GuideActionDragConfig& config) : DragAction(3.5f + config.Delay), config_(config) {}

private:
    void Demonstrate() override;
    void OnArrived();

    GuideActionDragConfig config_;
    bool isThere_ = false;
};

// The first shot of all: left, right, and to a group that is waiting.
class GuideFirstStageAction : public DragAction {
public:
    GuideFirstStageAction() : DragAction(0) {}
    void OnUpdate() override {}  // until the player aims

private:
    void Demonstrate() override;
};

// A shot off the wall.
class GuideDoubleBoundAction : public DragAction {
public:
    GuideDoubleBoundAction() : DragAction(3.5f) {}

private:
    void Demonstrate() override;
};

}  // namespace Logic::Guide::Actions

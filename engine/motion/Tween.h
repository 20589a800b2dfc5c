#pragma once

#include <cstdint>
#include <functional>

#include "engine/base/Ease.h"
#include "engine/base/Math.h"
#include "engine/scene/Object.h"

// Values that run to a target over time:
//
//   MoveLocalTo(node, {0, 3}, 0.4f).SetEase(Ease::OutBack).OnComplete([this] { Settle(); });
//
// A tween is looked at through this small handle, which answers "not playing"
// once the tween has ended. Several tweens on one value all run and the one
// started last writes last: stop the old one. A tween whose target is destroyed
// ends silently; a hidden target does not stop it.
namespace Engine {

class Node;

class Tween {
public:
    Tween() = default;
    explicit Tween(std::uint64_t id) : id_(id) {}

    Tween& SetEase(Ease ease);
    Tween& SetDelay(float seconds);                    // the start value is read after it
    Tween& SetLoops(int count, bool thereAndBack = false);  // -1: endless
    Tween& SetSnapping(bool wholeUnits);
    Tween& SetOwner(Object& owner);                    // for free tweens: ends with it, and KillTweens finds it
    Tween& OnStart(std::function<void()> call);        // after the delay, before the first write
    Tween& OnStep(std::function<void()> call);         // after each write
    Tween& OnComplete(std::function<void()> call);

    bool IsPlaying() const;  // true from the start call, delay included
    void Kill();             // the value stays, no callback
    void Complete();         // jumps to the end, then calls back
    void GoTo(float seconds);
    std::uint64_t Id() const { return id_; }

private:
    std::uint64_t id_ = 0;
};

enum class Turn { Shortest, Full };

Tween MoveTo(Node& node, Vec3 position, float seconds);
Tween MoveLocalTo(Node& node, Vec3 position, float seconds);
Tween MoveXTo(Node& node, float x, float seconds);  // one axis writes only its axis
Tween MoveYTo(Node& node, float y, float seconds);
Tween MoveLocalXTo(Node& node, float x, float seconds);
Tween MoveLocalYTo(Node& node, float y, float seconds);
Tween MoveLocalZTo(Node& node, float z, float seconds);
Tween MoveAnchoredTo(Node& node, Vec2 position, float seconds);
Tween MoveAnchoredXTo(Node& node, float x, float seconds);
Tween MoveAnchoredYTo(Node& node, float y, float seconds);
Tween ResizeTo(Node& node, Vec2 size, float seconds);
Tween ScaleTo(Node& node, Vec3 scale, float seconds);
Tween ScaleTo(Node& node, float scale, float seconds);
Tween ScaleXTo(Node& node, float scale, float seconds);
Tween ScaleYTo(Node& node, float scale, float seconds);
Tween RotateTo(Node& node, Vec3 angles, float seconds, Turn turn = Turn::Shortest);
Tween RotateLocalTo(Node& node, Vec3 angles, float seconds, Turn turn = Turn::Shortest);
Tween Shake(Node& node, float seconds, float strength, int vibrato = 60, float randomness = 90, bool fadeOut = true);

// A free value. The start is read after the delay, through get.
Tween Run(std::function<float()> get, std::function<void(float)> set, float to, float seconds);
Tween RunInt(std::function<int()> get, std::function<void(int)> set, int to, float seconds);
Tween Timer(float seconds, std::function<void()> then);

void KillTweens(const Object& target, bool complete = false);

// Tweens one after another or side by side. Counts as one tween itself.
class Sequence {
public:
    Sequence();
    Sequence& Append(Tween tween);
    Sequence& Append(const Sequence& sequence);
    Sequence& Join(Tween tween);  // beside the one appended last
    Sequence& AppendInterval(float seconds);
    Sequence& AppendCallback(std::function<void()> call);
    Sequence& KeepUntilKilled();
    Tween& AsTween() { return tween_; }
    operator Tween() const { return tween_; }

private:
    Tween tween_;
};

}  // namespace Engine

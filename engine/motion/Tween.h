#pragma once

#include <cmath>
#include <cstdint>
#include <functional>
#include <memory>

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
    Tween& SetDelay(float seconds);                         // the start value is read after it
    Tween& SetLoops(int count, bool thereAndBack = false);  // -1: endless
    Tween& SetOwner(Object& owner);                         // for free tweens: ends with it, and KillTweens finds it
    Tween& OnStart(std::function<void()> call);             // after the delay, before the first write
    Tween& OnStep(std::function<void()> call);              // after each write
    Tween& OnComplete(std::function<void()> call);

    bool IsPlaying() const;    // true from the start call, delay included
    void Kill();               // the value stays, no callback
    void Complete();           // jumps to the end, then calls back
    void GoTo(float seconds);  // as if it had run that long after its delay
    std::uint64_t Id() const { return id_; }

private:
    std::uint64_t id_ = 0;
};

// What a tween does with its progress. A value of any kind can be tweened by one
// of these; RunOn below makes it from two functions.
class Motion {
public:
    virtual ~Motion() = default;
    virtual void Begin() {}                  // once, after the delay: reads the start value
    virtual void Write(float progress) = 0;  // eased; exactly 0 is the start, exactly 1 the target
};
// The target may be none; seconds below 0 count as 0.
Tween StartTween(std::unique_ptr<Motion> motion, const Object* target, float seconds);

enum class Turn { Shortest, Full };

Tween MoveTo(Node& node, Vec3 position, float seconds);
Tween MoveLocalTo(Node& node, Vec3 position, float seconds);
Tween MoveXTo(Node& node, float x, float seconds);  // one axis writes only its axis
Tween MoveYTo(Node& node, float y, float seconds);
Tween MoveLocalXTo(Node& node, float x, float seconds);
Tween MoveLocalYTo(Node& node, float y, float seconds);
Tween MoveAnchoredTo(Node& node, Vec2 position, float seconds);
Tween MoveAnchoredXTo(Node& node, float x, float seconds);
Tween MoveAnchoredYTo(Node& node, float y, float seconds);
Tween ResizeWidthTo(Node& node, float width, float seconds);
Tween ScaleTo(Node& node, Vec3 scale, float seconds);
Tween ScaleTo(Node& node, float scale, float seconds);
Tween ScaleXYTo(Node& node, Vec2 scale, float seconds);
Tween ScaleYTo(Node& node, float scale, float seconds);
Tween RotateTo(Node& node, Vec3 angles, float seconds, Turn turn = Turn::Shortest);
Tween RotateLocalTo(Node& node, Vec3 angles, float seconds, Turn turn = Turn::Shortest);
// Shivers around its place and ends where it began. Vibrato counts jerks a second, randomness the degrees they stray.
Tween Shake(Node& node, float seconds, float strength, int vibrato = 60, float randomness = 90, bool fadeOut = true);

// A free value. The start is read after the delay, through get.
Tween Run(std::function<float()> get, std::function<void(float)> set, float to, float seconds);
Tween RunInt(std::function<int()> get, std::function<void(int)> set, int to, float seconds);
Tween Timer(float seconds, std::function<void()> then);

// Also those inside sequences. With `complete` they jump to their ends first.
void KillTweens(const Object& target, bool complete = false);

namespace TweenDetail {

template <class Value, class Get, class Set>
class ValueMotion : public Motion {
public:
    ValueMotion(Value to, Get get, Set set) : to_(to), get_(std::move(get)), set_(std::move(set)) {}
    void Begin() override { from_ = get_(); }
    void Write(float progress) override { set_(progress == 1 ? to_ : Mix(from_, to_, progress)); }

private:
    Value from_{}, to_;
    Get get_;
    Set set_;
};

}  // namespace TweenDetail

// A value of an object: float, Vec2, Vec3 or Color.
template <class Value, class Get, class Set>
Tween RunOn(const Object& target, Value to, float seconds, Get get, Set set) {
    using Made = TweenDetail::ValueMotion<Value, Get, Set>;
    return StartTween(std::make_unique<Made>(to, std::move(get), std::move(set)), &target, seconds);
}

// Anything that has Alpha and SetAlpha: sprites, images, labels, canvas groups, skeletons.
template <class T>
Tween FadeTo(T& target, float alpha, float seconds) {
    return RunOn(
        target, alpha, seconds, [&target] { return target.Alpha(); }, [&target](float a) { target.SetAlpha(a); });
}
// ... GetColor and SetColor.
template <class T>
Tween ColorTo(T& target, Color color, float seconds) {
    return RunOn(
        target, color, seconds, [&target] { return target.GetColor(); }, [&target](Color c) { target.SetColor(c); });
}
// ... FillAmount and SetFillAmount. The amount is kept between 0 and 1.
template <class T>
Tween FillTo(T& target, float amount, float seconds) {
    return RunOn(
        target, Clamp01(amount), seconds, [&target] { return target.FillAmount(); },
        [&target](float a) { target.SetFillAmount(a); });
}

// Tweens one after another or side by side. Counts as one tween itself.
class Sequence {
public:
    Sequence();
    Sequence& Append(Tween tween);  // also a sequence
    Sequence& Join(Tween tween);    // beside the one appended last
    Sequence& AppendInterval(float seconds);
    Sequence& AppendCallback(std::function<void()> call);
    Sequence& KeepUntilKilled();  // GoTo plays it again after its end
    Tween& AsTween() { return tween_; }
    operator Tween() const { return tween_; }

private:
    void Put(Tween tween, double at);
    Tween tween_;
};

}  // namespace Engine

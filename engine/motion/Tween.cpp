/*
 * Makes tweens for the place, size, angles and scale of a node, and for free numbers. Each
 * function wraps a way to read and a way to write a value in a Motion and hands it to StartTween.
 * The start value is read only when the tween begins, and the eased progress is written from then
 * on. Tweens of a node hold it by reference and name it as their target, which is what ends them
 * when it is destroyed.
 */
#include "engine/motion/Tween.h"

#include <numbers>
#include <vector>

#include "engine/base/Random.h"
#include "engine/scene/Node.h"
#include "engine/ui/UiRect.h"

namespace Engine {
namespace {

// One coordinate of a node's vector; the others stay as they are at each write.
template <float Vec3::*Axis, class Get, class Set>
Tween RunAxis(Node& node, float to, float seconds, Get get, Set set) {
    return RunOn(
        node, to, seconds, [&node, get] { return (node.*get)().*Axis; },
        [&node, get, set](float value) {
            // Read afresh at each write, so that tweens of x and y can run on one node side by
            // side.
            Vec3 all = (node.*get)();
            all.*Axis = value;
            (node.*set)(all);
        });
}

// The cast picks the overload that takes a Vec3, since RunAxis could not deduce Set from an
// overloaded name.
constexpr auto SetScale = static_cast<void (Node::*)(Vec3)>(&Node::SetLocalScale);

class Rotation : public Motion {
public:
    using Get = Vec3 (Node::*)() const;
    using Set = void (Node::*)(Vec3);

    Rotation(Node& node, Vec3 to, Turn turn, Get get, Set set) : node_(node), to_(to), turn_(turn), get_(get), set_(set) {}

    void Begin() override {
        from_ = (node_.*get_)();
        change_ = to_ - from_;
        // From 10 to 350 the change is 340, which becomes -20, so the node turns down to -10. With
        // Full the change stays as it is: 0 to 720 makes two turns.
        if (turn_ == Turn::Shortest) change_ = {Shortest(change_.x), Shortest(change_.y), Shortest(change_.z)};
    }
    // The end writes the target as given, 350 and not the -10 of the short way.
    void Write(float progress) override { (node_.*set_)(progress == 1 ? to_ : from_ + change_ * progress); }

private:
    // Half a turn keeps its sign.
    static float Shortest(float change) {
        // fmod keeps the sign and leaves less than a full turn: 540 gives 180. A rest of -190
        // becomes 170 in the next line.
        change = std::fmod(change, 360.0f);
        return change > 180 ? change - 360 : change < -180 ? change + 360 : change;
    }

    Node& node_;
    Vec3 from_, to_, change_;
    Turn turn_;
    Get get_;
    Set set_;
};

// Goes in straight stretches through random places around home, jerks_ stretches in all, with home
// itself as the first and the last place. Begin draws the places once, so later loops repeat them.
class Shaking : public Motion {
public:
    Shaking(Node& node, int jerks, float strength, float randomness, bool fadeOut)
        : node_(node), jerks_(jerks), strength_(strength), randomness_(randomness), fadeOut_(fadeOut) {}

    void Begin() override {
        home_ = node_.LocalPosition();
        places_ = {{}};
        float angle = RandomFloat(0, 360);
        for (int i = 0; i < jerks_ - 1; ++i) {
            float radians = angle * (std::numbers::pi_v<float> / 180);
            // With 4 jerks the three places lie at 1, 0.75 and 0.5 of the strength.
            float left = fadeOut_ ? 1 - static_cast<float>(i) / static_cast<float>(jerks_) : 1;
            places_.push_back(Vec2{std::cos(radians), std::sin(radians)} * (strength_ * left));
            // The next place is roughly on the opposite side; a randomness of 0 keeps them all on
            // one line.
            angle += 180 + RandomFloat(-randomness_, randomness_);
        }
        places_.push_back({});
    }
    void Write(float progress) override {
        // An ease may overshoot, hence the clamp. The index stops one short of the last place so
        // that index + 1 exists. With 5 places, a progress of 0.3 gives 1.2: a fifth of the way
        // from place 1 to place 2.
        float at = Clamp01(progress) * static_cast<float>(places_.size() - 1);
        auto index = std::min(static_cast<std::size_t>(at), places_.size() - 2);
        Vec2 offset = progress == 1 ? Vec2{} : Mix(places_[index], places_[index + 1], at - static_cast<float>(index));
        node_.SetLocalPosition(home_ + offset);
    }

private:
    Node& node_;
    int jerks_;
    float strength_, randomness_;
    bool fadeOut_;
    Vec3 home_;
    std::vector<Vec2> places_;
};

class IntMotion : public Motion {
public:
    IntMotion(std::function<int()> get, std::function<void(int)> set, int to)
        : get_(std::move(get)), set_(std::move(set)), to_(to) {}
    void Begin() override { from_ = get_(); }
    void Write(float progress) override {
        // In double, the difference of two distant ints neither overflows nor loses digits. From 0
        // to 10, a progress of 0.26 gives 2.6 and writes 3.
        double change = static_cast<double>(to_) - from_;
        set_(progress == 1 ? to_ : static_cast<int>(std::nearbyint(from_ + change * progress)));
    }

private:
    std::function<int()> get_;
    std::function<void(int)> set_;
    int from_ = 0, to_;
};

}  // namespace

Tween MoveTo(Node& node, Vec3 position, float seconds) {
    return RunOn(
        node, position, seconds, [&node] { return node.Position(); }, [&node](Vec3 p) { node.SetPosition(p); });
}
Tween MoveLocalTo(Node& node, Vec3 position, float seconds) {
    return RunOn(
        node, position, seconds, [&node] { return node.LocalPosition(); }, [&node](Vec3 p) { node.SetLocalPosition(p); });
}
Tween MoveXTo(Node& node, float x, float seconds) {
    return RunAxis<&Vec3::x>(node, x, seconds, &Node::Position, &Node::SetPosition);
}
Tween MoveYTo(Node& node, float y, float seconds) {
    return RunAxis<&Vec3::y>(node, y, seconds, &Node::Position, &Node::SetPosition);
}
Tween MoveLocalXTo(Node& node, float x, float seconds) {
    return RunAxis<&Vec3::x>(node, x, seconds, &Node::LocalPosition, &Node::SetLocalPosition);
}
Tween MoveLocalYTo(Node& node, float y, float seconds) {
    return RunAxis<&Vec3::y>(node, y, seconds, &Node::LocalPosition, &Node::SetLocalPosition);
}

Tween MoveAnchoredTo(Node& node, Vec2 position, float seconds) {
    // Fetched once, at the call, and held by reference. The target is still the node, so
    // KillTweens finds this tween by the node.
    UiRect& rect = node.MakeRect();
    return RunOn(
        node, position, seconds, [&rect] { return rect.AnchoredPosition(); }, [&rect](Vec2 p) { rect.SetAnchoredPosition(p); });
}
Tween MoveAnchoredXTo(Node& node, float x, float seconds) {
    UiRect& rect = node.MakeRect();
    return RunOn(
        node, x, seconds, [&rect] { return rect.AnchoredPosition().x; },
        [&rect](float value) {
            rect.SetAnchoredPosition({value, rect.AnchoredPosition().y});
        });
}
Tween MoveAnchoredYTo(Node& node, float y, float seconds) {
    UiRect& rect = node.MakeRect();
    return RunOn(
        node, y, seconds, [&rect] { return rect.AnchoredPosition().y; },
        [&rect](float value) {
            rect.SetAnchoredPosition({rect.AnchoredPosition().x, value});
        });
}
Tween ResizeWidthTo(Node& node, float width, float seconds) {
    UiRect& rect = node.MakeRect();
    return RunOn(
        node, width, seconds, [&rect] { return rect.SizeDelta().x; },
        [&rect](float value) {
            rect.SetSizeDelta({value, rect.SizeDelta().y});
        });
}

Tween ScaleTo(Node& node, Vec3 scale, float seconds) {
    return RunOn(
        node, scale, seconds, [&node] { return node.LocalScale(); }, [&node](Vec3 s) { node.SetLocalScale(s); });
}
Tween ScaleTo(Node& node, float scale, float seconds) { return ScaleTo(node, Vec3{scale, scale, scale}, seconds); }
Tween ScaleXYTo(Node& node, Vec2 scale, float seconds) {
    return RunOn(
        node, scale, seconds, [&node] { return node.LocalScale().XY(); },
        [&node](Vec2 s) {
            node.SetLocalScale({s, node.LocalScale().z});
        });
}
Tween ScaleYTo(Node& node, float scale, float seconds) {
    return RunAxis<&Vec3::y>(node, scale, seconds, &Node::LocalScale, SetScale);
}

Tween RotateTo(Node& node, Vec3 angles, float seconds, Turn turn) {
    return StartTween(std::make_unique<Rotation>(node, angles, turn, &Node::Angles, &Node::SetAngles), &node, seconds);
}
Tween RotateLocalTo(Node& node, Vec3 angles, float seconds, Turn turn) {
    return StartTween(std::make_unique<Rotation>(node, angles, turn, &Node::LocalAngles, &Node::SetLocalAngles), &node, seconds);
}

Tween Shake(Node& node, float seconds, float strength, int vibrato, float randomness, bool fadeOut) {
    // Half a second at 60 makes 30 jerks. Fewer than 2 would leave no place away from home.
    int jerks = std::max(2, static_cast<int>(static_cast<float>(vibrato) * seconds));
    return StartTween(std::make_unique<Shaking>(node, jerks, strength, randomness, fadeOut), &node, seconds)
        .SetEase(Ease::Linear);
}

Tween Run(std::function<float()> get, std::function<void(float)> set, float to, float seconds) {
    using Free = TweenDetail::ValueMotion<float, std::function<float()>, std::function<void(float)>>;
    // Without a target it ends by itself or through its handle, so what the functions capture must
    // live that long, unless SetOwner ties the tween to an object.
    return StartTween(std::make_unique<Free>(to, std::move(get), std::move(set)), nullptr, seconds);
}
Tween RunInt(std::function<int()> get, std::function<void(int)> set, int to, float seconds) {
    return StartTween(std::make_unique<IntMotion>(std::move(get), std::move(set), to), nullptr, seconds);
}
Tween Timer(float seconds, std::function<void()> then) {
    // With no Motion there is nothing to write: the tween lets the time pass and calls back at its
    // end.
    return StartTween(nullptr, nullptr, seconds).OnComplete(std::move(then));
}

}  // namespace Engine

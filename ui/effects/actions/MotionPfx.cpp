/*
 * Moves effects by tweens: along an arc and then straight to a target, out to a random point, or
 * wandering without end. The circling flight turns center_ while trans_ is carried by it, then
 * moves center_ to the target and lets trans_ slide into it. The same isLocal choice must hold for
 * positions and rotations throughout one flight.
 */
#include "ui/effects/actions/MotionPfx.h"

#include <algorithm>
#include <numbers>

#include "engine/base/Random.h"

namespace View::Effect::Pfx::Actions {
namespace {

using Engine::Ease;
using Engine::Vec2;
using Engine::Vec3;

Vec3 PositionOf(const Node& node, bool isLocal) { return isLocal ? node.LocalPosition() : node.Position(); }

void SetPosition(Node& node, Vec3 position, bool isLocal) {
    isLocal ? node.SetLocalPosition(position) : node.SetPosition(position);
}

// Half of the directions swing to the left and half to the right, so that flights from
// one point spread over the board.
Vec2 SideOf(Vec2 direction, Vec2 from) {
    Vec2 right{direction.y, -direction.x}, left{-direction.y, direction.x};
    // On an axis one sign is missing, so the side of the origin where the flight starts decides
    // instead.
    if (direction.x == 0) return from.x < 0 ? right : left;
    if (direction.y == 0) return from.y < 0 ? right : left;
    return (direction.x > 0) == (direction.y > 0) ? right : left;
}

Vec2 Normalized(Vec2 vector) {
    float length = vector.Length();
    // A vector of almost no length gives zero, which avoids a division by zero; a flight to its
    // own place then gets no sideways shift.
    return length > 0.00001f ? vector * (1 / length) : Vec2{};
}

float RandomSign() { return Engine::RandomInt(0, 100) > 49 ? 1.0f : -1.0f; }

}  // namespace

void CircleTargetPfx::Dress(const TargetPfxData& aim, const PfxInfo& info) {
    constexpr float Pi = std::numbers::pi_v<float>;
    bool isLocal = aim.IsLocal;
    trans_->SetLocalScale(1);

    Vec3 center = PositionOf(*center_, isLocal);
    Vec2 way = aim.Target.XY() - center.XY();
    float distance = way.Length();
    // Half the distance, held between 1 and 2, and half as much again in local space: a distance
    // of 3 gives 1.5, or 2.25 locally.
    float radius = std::min(distance > 2 ? distance * 0.5f : 1.0f, 2.0f) * (isLocal ? 1.5f : 1.0f);
    float arc = radius * Pi;
    // Shares Duration between arc and straight part by their lengths. A world distance of 4 gives
    // radius 2 and an arc of about 6.28, so the arc takes about 61 percent.
    float arcTime = arc * info.Duration / (distance + arc);
    Vec2 shift = SideOf(Normalized(way), center.XY()) * (radius * aim.CircleStrength);

    center_->SetAngles({});
    Vec3 start = trans_->Position();
    SetPosition(*center_, {center.XY() + shift, center.z}, isLocal);
    // Moving the centre carries trans_ along, so its world position is put back. It now sits
    // beside the pivot, and turning the pivot swings it round.
    trans_->SetPosition(start);

    Approach approach{{aim.Target.XY(), center.z}, aim.RotateStrength * 210, info.Duration - arcTime, isLocal};
    auto rotate = isLocal ? Engine::RotateLocalTo : Engine::RotateTo;
    // StayTime delays the arc and so comes on top of Duration. The approach is captured by value,
    // because it is used after Dress has returned.
    rotate(*center_, {0, 0, aim.RotateStrength * 180}, arcTime, Engine::Turn::Shortest)
        .SetEase(Ease::InSine)
        .SetDelay(info.StayTime)
        .OnComplete([this, approach] { FlyIn(approach); });
}

void CircleTargetPfx::FlyIn(const Approach& way) {
    Vec3 start = trans_->Position();
    // The pivot jumps to the target while trans_ keeps its place on screen. Sliding trans_ to
    // local zero then brings it to the target, however the pivot turns meanwhile.
    SetPosition(*center_, way.target, way.isLocal);
    trans_->SetPosition(start);
    auto rotate = way.isLocal ? Engine::RotateLocalTo : Engine::RotateTo;
    rotate(*center_, {0, 0, way.rotation}, way.seconds, Engine::Turn::Shortest).SetEase(Ease::Linear);
    MoveLocalTo(*trans_, {}, way.seconds).SetEase(Ease::Linear);
}

void CircleTargetPfx::Stop() {
    KillTweens(*center_);
    KillTweens(*trans_);
}

void CircleTargetPfx::OnHide(PfxDataBase*, PfxInfo&) {
    // Tweens stop first, or one still running could move trans_ away from zero again.
    Stop();
    trans_->SetLocalPosition({});
}

void RandomPosPfx::OnShow(PfxDataBase* data, PfxInfo&) {
    Vec3 target;
    if (auto* flight = dynamic_cast<RandomPosPfxData*>(data)) {
        float side = Engine::RandomFloat(minRange_, maxRange_) * RandomSign();
        Vec2 direction = Normalized(flight->Dir.XY());
        // A point at right angles to Dir, as a local position and not an offset: Dir (0, 1) with
        // side 30 gives (-30, 0).
        target = {-direction.y * side, direction.x * side, flight->Dir.z};
    } else {
        auto away = [this] { return Engine::RandomFloat(minRange_, maxRange_) * RandomSign(); };
        Vec3 from = transform_->LocalPosition();
        target = {from.x + away(), from.y + away(), 0};
    }
    tween_ = MoveLocalTo(*transform_, target, time_).SetLoops(2, true).SetDelay(delayTime_).SetEase(ease_);
}

void MagicStarPfx::OnShow(PfxDataBase*, PfxInfo&) {
    PlayClip();
    OnMove();
}

void MagicStarPfx::OnMove() {
    constexpr float Range = 50;
    Vec3 next{Engine::RandomFloat(-Range, Range), Engine::RandomFloat(-Range, Range), 0};
    // Each leg starts the next when it completes, so tween_ is the handle of the current one.
    // Targets are picked around local zero, not around the last point, so the star stays within 50
    // on each axis.
    tween_ = MoveLocalTo(*trans_, next, Engine::RandomFloat(0.2f, 0.3f)).OnComplete([this] { OnMove(); });
}

}  // namespace View::Effect::Pfx::Actions

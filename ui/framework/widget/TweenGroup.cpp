/*
 * Runs one property of a node from its remembered start to a set end, and chains whole lists of
 * such tweens. Restart replaces the tween of the play before, and Play hangs the loop list on the
 * end of the list it has started.
 */
#include "ui/framework/widget/TweenGroup.h"

#include "engine/ui/Canvas.h"

using Engine::Vec3;

namespace Utils {

Engine::Tween TweenAnimation::Restart() {
    tween_.Kill();
    auto from = [this] {
        // Read once and kept, or a replay would begin where the last one left the node.
        if (!from_) from_ = Read();
        return *from_;
    };
    tween_ = RunOn(*this, kind_ == Kind::Fade ? Vec3{alpha_, 0} : to_, seconds_, from, [this](Vec3 value) { Write(value); });
    return tween_.SetDelay(delay_).SetEase(ease_);
}

Vec3 TweenAnimation::Read() const {
    switch (kind_) {
        case Kind::Move: return GetNode().LocalPosition();
        case Kind::Scale: return GetNode().LocalScale();
        case Kind::Turn: return GetNode().LocalAngles();
        case Kind::Fade: return {GetNode().GetOrAdd<Engine::CanvasGroup>()->Alpha(), 0};
    }
    return {};
}

void TweenAnimation::Write(Vec3 value) const {
    switch (kind_) {
        case Kind::Move: return GetNode().SetLocalPosition(value);
        case Kind::Scale: return GetNode().SetLocalScale(value);
        case Kind::Turn: return GetNode().SetLocalAngles(value);
        case Kind::Fade: return GetNode().GetOrAdd<Engine::CanvasGroup>()->SetAlpha(value.x);
    }
}

void TweenGroup::Play(const List& list) {
    Engine::Tween last;
    for (const auto& animation : list) {
        if (animation) last = animation->Restart();
    }
    // The last entry in the list decides when the loop follows, even if an earlier one runs
    // longer.
    last.OnComplete([group = Engine::Handle<TweenGroup>(this)] {
        if (group) group->Play(group->loop_);
    });
}

}  // namespace Utils

/*
 * Keeps a part fluttering around the rest position stored in OnCreate: each flight starts the next
 * when it completes, until FlyEnd kills it and puts the part back.
 */
#include "play/view/overlay/BuffView.h"

#include "engine/base/Random.h"
#include "engine/scene/Node.h"

namespace View::Play::Buff {

using Engine::RandomFloat;

void CircleFlyView::OnCreate() {
    BuffView::OnCreate();
    rest_ = flier_->LocalPosition();
}

void CircleFlyView::Fly() {
    flight_.Kill();
    // Counted from rest, so that flights don't add up and drift away.
    Engine::Vec3 target = rest_ + Engine::Vec3{RandomFloat(low_.x, high_.x), RandomFloat(low_.y, high_.y)};
    flight_ = Engine::MoveLocalTo(*flier_, target, RandomFloat(seconds_.x, seconds_.y))
                  .SetEase(Engine::Ease::OutFlash)
                  .OnComplete([this] { Fly(); });
}

void CircleFlyView::FlyEnd() {
    flight_.Kill();
    flier_->SetLocalPosition(rest_);
}

}  // namespace View::Play::Buff

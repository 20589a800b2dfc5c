/*
 * Draws the aim line and its target mark. Lay stretches a piece between two world points, and
 * OnUpdate then shifts the tiles of its bodies further each frame, so that the beads run along it.
 * Both views take their colour by posing a clip at the time that PlayViewDefine gives.
 */
#include "play/view/LineView.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/utils/TransformExtension.h"
#include "engine/time/Clock.h"
#include "play/view/PlayViewDefine.h"

namespace View::Play {

void AimColor::Show(Engine::ClipPlayer* clip, Data::Play::ItemColor color) {
    if (clip) clip->Pose(PlayViewDefine::GetAimTime(color));
}

void LineView::SetLayer(int order, int effectOrder) {
    for (auto* renderer : GetNode().AllBelow<Engine::WorldRenderer>()) {
        renderer->SetLayer(Engine::Layer::Play);
        renderer->SetOrder(dynamic_cast<Engine::SpriteRenderer*>(renderer) ? order : effectOrder);
    }
}

void LineView::Lay(Engine::Vec3 from, Engine::Vec3 to) {
    Engine::Vec2 way = (to - from).XY();
    float length = way.Length();
    // Sizes below are local, so the world length is divided by the parent's scale: 3 units under a
    // scale of 1.5 give a body 2 high, centred at 1, with the corner at 2.
    float scale = GetNode().Parent()->World().xAxis.Length();
    GetNode().SetPosition(from);
    // The piece points up when it isn't turned.
    if (length > 0) GetNode().SetAngles({0, 0, -std::atan2(way.x, way.y) * 180 / std::numbers::pi_v<float>});
    for (const auto& body : bodies_) {
        body->SetEnabled(length > 0);  // no height would mean that of its picture
        body->SetDrawSize({body->DrawSize().x, length / scale});
        Utils::TransformExtension::SetPositionY(body->GetNode(), length / scale / 2, true);
    }
    Utils::TransformExtension::SetPositionY(*corner_, length / scale, true);
    time_ = 0;
}

void LineView::OnUpdate() {
    time_ += Engine::Clock::FrameTime();
    for (const auto& body : bodies_) body->SetTileShift({0, time_ * speed_});
}

void TargetView::SetLayer(int order) {
    for (auto* renderer : GetNode().AllBelow<Engine::WorldRenderer>()) {
        renderer->SetLayer(Engine::Layer::Play);
        renderer->SetOrder(order);
    }
}

}  // namespace View::Play

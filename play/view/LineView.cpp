#include "play/view/LineView.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <numbers>

#include "core/utils/TransformExtension.h"
#include "engine/time/Clock.h"

namespace View::Play {
namespace {

constexpr float FrameTime = 1 / 60.0f;
constexpr int ColorFrames[] = {1, 5, 10, 15, 20, 25, 30, 35};  // from red to orange
constexpr int OtherFrame = 40;                                 // no colour, or several

int FrameOf(Data::Play::ItemColor color) {
    auto bits = static_cast<unsigned>(color);
    return std::has_single_bit(bits) && bits < 256 ? ColorFrames[std::countr_zero(bits)] : OtherFrame;
}

}  // namespace

void AimColor::Show(Engine::ClipPlayer* clip, Data::Play::ItemColor color) {
    if (clip) clip->Pose(static_cast<float>(FrameOf(color)) * FrameTime);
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

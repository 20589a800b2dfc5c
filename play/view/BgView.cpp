/*
 * Scrolls the panels behind the board and hands out holder nodes at fixed depths. Create makes the
 * single view, hidden until StartGame; MoveBg turns a board line into one height, which each panel
 * follows at its own rate.
 */
#include "play/view/BgView.h"

#include <algorithm>

#include "core/utils/TransformExtension.h"
#include "engine/draw/Renderer.h"
#include "engine/motion/Tween.h"
#include "play/model/PlayDefine.h"
#include "play/view/GameViewFactory.h"
#include "play/view/PlayViewDefine.h"

namespace View::Play {
namespace {

constexpr int Order = 200;      // below all elements
constexpr float MostLift = 40;  // a board that grows on leaves the clouds where they are: they have an end

}  // namespace

void BgView::Create(Engine::Node& parent) {
    auto& view = GameViewFactory::Create<BgView>("BgView", &parent);
    view.BecomeInstance();
    view.GetNode().SetActive(false);
    for (auto* renderer : view.GetNode().AllBelow<Engine::WorldRenderer>()) {
        renderer->SetLayer(Engine::Layer::Play);
        renderer->SetOrder(Order);
    }
}

Engine::Node& BgView::GetHolder(HolderId holder) {
    Engine::Node*& node = holders_[static_cast<int>(holder)];
    if (!node) {
        node = Engine::Node::Create("Holder", &GetNode());
        // The enum's value is the holder's depth, so renumbering HolderId moves the holders.
        node->SetLocalPosition({0, 0, static_cast<float>(holder)});
    }
    return *node;
}

void BgView::MoveBg(float line, float time) {
    // Lower lines give greater heights: line -10 gives 15 times InnerRadius plus LineLift, cut off
    // at MostLift.
    float height = std::min(-1.5f * Logic::Play::PlayDefine::InnerRadius * line + PlayViewDefine::LineLift, MostLift);
    // A tween still running would pull its panel away from the new place.
    ClearMoveBg();
    for (const Panel& panel : panels_) {
        if (time > 0) {
            Engine::MoveLocalYTo(*panel.node, panel.rate * height, time).SetEase(Engine::Ease::Linear);
        } else {
            Utils::TransformExtension::SetPositionY(*panel.node, panel.rate * height, true);
        }
    }
}

void BgView::ClearMoveBg() {
    for (const Panel& panel : panels_) Engine::KillTweens(*panel.node);
}

}  // namespace View::Play

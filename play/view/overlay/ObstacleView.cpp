/*
 * Shows a puff of smoke and, when SetWord is called after Init, a letter that pops up on it. Init
 * hides the letter, so a puff used again doesn't show its last one.
 */
#include "play/view/overlay/ObstacleView.h"

#include <fmt/format.h>

#include "core/resource/ResManager.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/motion/Tween.h"
#include "play/view/PlayViewDefine.h"

namespace View::Play::Obstacle {
namespace {

constexpr int Letters = 26;
constexpr float QuickFadeAlpha = 0.4f;
constexpr float WritingTime = 0.3f;

}  // namespace

void SmokeView::OnCreate() {
    ObstacleView::OnCreate();
    smoke_ = GetNode().GetBelow<Engine::SkeletonPlayer>();
}

void SmokeView::Init() {
    smoke_->SetSkin(PlayViewDefine::GetSmokeImg());
    letter_->GetNode().SetActive(false);
}

void SmokeView::SetWord(int letter) {
    if (letter < 0 || letter >= Letters) return;
    Resource::ResManager::LoadPlaySprite(letter_.Get(), fmt::format("BlockWord_{0}", letter));
    Engine::Node& node = letter_->GetNode();
    node.SetActive(true);
    // Starts from nothing; OutBack overshoots full size a little before it settles.
    node.SetLocalScale(0);
    Engine::ScaleTo(node, 1, WritingTime).SetEase(Engine::Ease::OutBack);
}

void SmokeView::SetLayer(int order, Engine::Layer layer) {
    ObstacleView::SetLayer(order, layer);
    // After the base call, so that the letter ends one above the order it has then.
    letter_->SetOrder(letter_->Order() + 1);
}

// Without animation the given alpha is ignored for the fixed 0.4.
void SmokeView::SetFade(float alpha, bool isAnimated) { ObstacleView::SetFade(isAnimated ? alpha : QuickFadeAlpha, isAnimated); }

}  // namespace View::Play::Obstacle

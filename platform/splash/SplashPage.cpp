/*
 * Three tweens start together; the last waits 1.5 seconds, so the logo stands fully shown for half
 * a second, and its end loads the main scene.
 */
#include "platform/splash/SplashPage.h"

#include "engine/motion/Tween.h"
#include "engine/scene/Scene.h"

namespace UI::Splash {

void SplashPage::OnStart() {
    Engine::Node& node = logo_->GetNode();
    logo_->SetColor(Engine::Color{}.WithAlpha(0));
    node.SetLocalScale({0.8f, 0.8f, 1});
    Engine::FadeTo(*logo_, 1, 1);
    Engine::ScaleTo(node, 1, 1);
    Engine::FadeTo(*logo_, 0, 1).SetDelay(1.5f).OnComplete([] { Engine::Scene::Load("Scene/Main"); });
}

}  // namespace UI::Splash

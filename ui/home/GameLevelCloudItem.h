#pragma once

#include "engine/motion/Tween.h"
#include "engine/scene/Node.h"
#include "engine/ui/Image.h"

namespace UI::GameLevel {

// A cloud behind the level map. The map moves and tints it with the scrolling; by itself
// it wanders about that place without end.
class GameLevelCloudItem : public Engine::Component {
public:
    void PlayCloudFlyAnim();
    void StopCloudFlyAnim() { flight_.Kill(); }
    void SetImgColor(Engine::Color color) { image_->SetColor(color); }

    template <class V>
    void Fields(V& v) {
        v("inner", inner_);
        v("image", image_);
    }

private:
    Engine::Handle<Engine::Node> inner_;
    Engine::Handle<Engine::Image> image_;
    Engine::Tween flight_;
};

// A cloud in front of it, which wanders less, for as long as it is shown.
class GameLevelFgCloudItem : public Engine::Component {
public:
    template <class V>
    void Fields(V& v) {
        v("inner", inner_);
    }

protected:
    void OnEnable() override { Fly(); }
    void OnDisable() override { flight_.Kill(); }

private:
    void Fly();

    Engine::Handle<Engine::Node> inner_;
    Engine::Tween flight_;
};

}  // namespace UI::GameLevel

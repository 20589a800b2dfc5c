#pragma once

#include "play/model/PlayTypes.h"
#include "play/view/overlay/OverlayView.h"

namespace Engine {
class SkeletonPlayer;
class SpriteRenderer;
}  // namespace Engine

namespace View::Play::Obstacle {

// A cover over an element.
class ObstacleView : public OverlayView<Data::Play::ObstacleType> {};

// A puff of smoke; some hide a letter.
class SmokeView : public ObstacleView {
public:
    void Init() override;      // any of the shapes, without a letter
    void SetWord(int letter);  // 0 for A; others change nothing
    void SetLayer(int order, Engine::Layer layer) override;
    void SetFade(float alpha, bool isAnimated) override;

    template <class V>
    void Fields(V& v) {
        ObstacleView::Fields(v);
        v("letter", letter_);
    }

protected:
    void OnCreate() override;

private:
    Engine::Handle<Engine::SpriteRenderer> letter_;
    Engine::SkeletonPlayer* smoke_ = nullptr;
};

}  // namespace View::Play::Obstacle

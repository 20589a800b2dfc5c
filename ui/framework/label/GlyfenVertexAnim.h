#pragma once

#include <array>
#include <vector>

#include "engine/base/Curve.h"
#include "engine/scene/Node.h"

namespace Engine {
class Label;
}

namespace Glyfen {

// Shows the letters of the label on its node one after another, each growing along
// a curve, and leaning along another if wanted. A text set meanwhile waits for the
// next PlayAnimation.
class GlyfenVertexAnim : public Engine::Component {
public:
    float PlayAnimation();  // from the start; seconds until the last letter stands

    template <class V>
    void Fields(V& v) {
        v("loop", loop_);
        v("startDelay", startDelayTime_);
        v("lastKeep", lastKeepTime_);
        v("once", onceAnimTime_);
        v("overlap", animOverlapTime_);
        v("scales", enableScale_);
        v("scaleCurve", scaleCurve_);
        v("scaleRatio", scaleRatio_);
        v("leftScale", leftScale_);
        v("rightScale", rightScale_);
        v("leans", enableRotation_);
        v("rotationCurve", rotationCurve_);
        v("rotationScale", rotationScale_);
    }

protected:
    void OnCreate() override;
    void OnUpdate() override;

private:
    float TimeOfLetters() const;  // from the first to the end of the last
    float ScaleOf(std::size_t letter) const;
    void KeepCorners();
    void Draw();

    bool loop_ = false;
    float startDelayTime_ = 0.25f;  // seconds, like the next three
    float lastKeepTime_ = 1;        // the finished text stands
    float onceAnimTime_ = 0.25f;    // of one letter
    float animOverlapTime_ = 0.1f;  // with the letter before; never more than its time
    bool enableScale_ = false;
    Engine::Curve scaleCurve_;  // added to the scale while a letter grows
    float scaleRatio_ = 1;
    float leftScale_ = 0, rightScale_ = 1;  // before and after
    bool enableRotation_ = false;
    Engine::Curve rotationCurve_;  // as in GlyfenCurve; only its slope counts
    float rotationScale_ = 60;

    Engine::Label* text_ = nullptr;
    std::vector<std::array<Engine::Vec2, 4>> corners_;  // as the letters stand at rest
    Engine::Rect bounds_;                               // around them
    float time_ = 0;
    bool isPlaying_ = false;
    bool needsCorners_ = false;
};

}  // namespace Glyfen

/*
 * Plays letters in by rewriting their corners and opacity at each update. PlayAnimation resets the
 * clock and hides the text, the next update with letters keeps their resting corners, and Draw
 * works from those, so scaling and turning never add up. The letters follow one another through
 * ScaleOf, thus only with scaling enabled.
 */
#include "ui/framework/label/GlyfenVertexAnim.h"

#include <algorithm>

#include "engine/text/Label.h"
#include "engine/time/Clock.h"
#include "ui/framework/label/GlyfenCurve.h"
#include "ui/framework/label/Letters.h"

using Engine::Label;
using Engine::Vec2;

namespace Glyfen {

void GlyfenVertexAnim::OnCreate() {
    text_ = Get<Label>();
    // A longer overlap would make later letters start before earlier ones.
    animOverlapTime_ = std::min(animOverlapTime_, onceAnimTime_);
}

float GlyfenVertexAnim::TimeOfLetters() const {
    auto count = static_cast<float>(text_->Letters().size());
    // Five letters of 0.25 seconds with an overlap of 0.1 take 1.25 - 0.4 = 0.85.
    return count * onceAnimTime_ - (count - 1) * animOverlapTime_;
}

float GlyfenVertexAnim::PlayAnimation() {
    if (!text_) return 0;
    time_ = 0;
    text_->SetAlpha(0);  // each letter brings its own
    Engine::Vec3 scale = GetNode().LocalScale();
    GetNode().SetLocalScale({1, 1, scale.z});
    GetNode().SetActive(true);
    needsCorners_ = isPlaying_ = true;
    return startDelayTime_ + TimeOfLetters();
}

void GlyfenVertexAnim::KeepCorners() {
    text_->RebuildNow();  // the last play may have ended halfway
    bounds_ = text_->MeshBounds();
    corners_.resize(text_->Letters().size());
    ForVisibleLetters(*text_, [this](std::size_t i, const Label::Letter&, const Engine::Vertex* corners) {
        for (std::size_t k = 0; k < 4; ++k) corners_[i][k] = corners[k].position;
    });
}

void GlyfenVertexAnim::OnUpdate() {
    // The clock stands still while there are no letters.
    if (!isPlaying_ || text_->Letters().empty()) return;
    if (std::exchange(needsCorners_, false)) KeepCorners();

    time_ += Engine::Clock::FrameTime();
    float total = startDelayTime_ + TimeOfLetters() + lastKeepTime_;
    if (time_ > total) {
        // Keeps the surplus: with a total of 2.1, a time of 2.13 goes on at 0.03.
        if (loop_) time_ -= total;
        else isPlaying_ = false;  // this frame is still drawn
    }
    Draw();
}

void GlyfenVertexAnim::Draw() {
    ForVisibleLetters(*text_, [this](std::size_t i, const Label::Letter&, Engine::Vertex* corners) {
        if (i >= corners_.size()) return;  // the text grew since
        // Corners 0 and 3 are the lower ones, so a letter grows and turns about the middle of its
        // lower edge.
        Vec2 foot = (corners_[i][0] + corners_[i][3]) / 2;
        float angle = enableRotation_ ? PointOf(rotationCurve_, rotationScale_, foot.x, bounds_.x, bounds_.width).angle : 0;
        float scale = enableScale_ ? ScaleOf(i) : 1;
        for (std::size_t k = 0; k < 4; ++k) {
            corners[k].position = Turned(corners_[i][k], foot, scale, angle);
            corners[k].color.a = time_ > startDelayTime_ ? 255 : 0;
        }
    });
    text_->Upload();
}

float GlyfenVertexAnim::ScaleOf(std::size_t letter) const {
    if (time_ <= startDelayTime_) return 0;
    // With the default times letter 2 starts at 0.25 + 2 * 0.15 = 0.55 and stands at 0.8.
    float start = startDelayTime_ + static_cast<float>(letter) * (onceAnimTime_ - animOverlapTime_);
    if (time_ <= start) return leftScale_;
    if (time_ >= start + onceAnimTime_) return rightScale_;
    // The curve is an offset from the final scale: with the defaults, -1 gives 0 and 0 gives full
    // size.
    return rightScale_ + scaleCurve_.At((time_ - start) / onceAnimTime_) * scaleRatio_;
}

}  // namespace Glyfen

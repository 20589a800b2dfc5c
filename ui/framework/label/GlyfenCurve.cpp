/*
 * Bends a label by moving the corners of its finished letters. While the component is enabled it
 * listens for rebuilt labels and warps its own again; WarpText takes the height and lean of each
 * letter from PointOf.
 */
#include "ui/framework/label/GlyfenCurve.h"

#include <cmath>
#include <numbers>

#include "engine/text/Label.h"
#include "engine/ui/UiRect.h"
#include "ui/framework/label/Letters.h"

using Engine::Label;
using Engine::Vec2;

namespace Glyfen {

void GlyfenCurve::OnCreate() {
    if (!text_) text_ = Get<Label>();
}

void GlyfenCurve::OnEnable() {
    WarpText();
    Label::Rebuilt.Add({this, &GlyfenCurve::ReactToTextChanged});
}

void GlyfenCurve::OnDisable() {
    // Stops listening first, so that this rebuild leaves the letters straight.
    Label::Rebuilt.Remove({this, &GlyfenCurve::ReactToTextChanged});
    if (text_) text_->RebuildNow();
}

void GlyfenCurve::ReactToTextChanged(Label& changed) {
    if (&changed == text_.Get() && !isWarping_) WarpText();
}

void GlyfenCurve::WarpText() {
    if (!text_) return;
    // The rebuild below may be announced to ReactToTextChanged, which would start another warp
    // inside this one.
    isWarping_ = true;
    // Starts from straight letters, or each warp would add to the last.
    text_->RebuildNow();
    Engine::Rect bounds = text_->MeshBounds();
    if (adjustBoundsByRectTransform_ && GetNode().Rect()) {
        float room = GetNode().Rect()->SizeDelta().x / 2 - (bounds.x + bounds.width);
        // With a box 320 wide and text from -100 to 100, room is 60 and the bounds become -120 to
        // 120, so the outer letters miss the ends of the curve.
        if (room > 0) {
            bounds.x -= room / 3;
            bounds.width += room / 3 * 2;
        }
    }
    ForVisibleLetters(*text_, [&](std::size_t, const Label::Letter& letter, Engine::Vertex* corners) {
        Vec2 pivot{(corners[0].position.x + corners[2].position.x) / 2, letter.baseline};
        CurvePoint point = PointOf(vertexCurve_, curveScale_, pivot.x, bounds.x, bounds.width);
        for (int i = 0; i < 4; ++i) {
            corners[i].position = Turned(corners[i].position, pivot, 1, point.angle) + Vec2{0, point.height};
        }
    });
    text_->Upload();
    isWarping_ = false;
}

CurvePoint PointOf(const Engine::Curve& curve, float scale, float x, float left, float width) {
    constexpr float Step = 0.0001f;
    if (width <= 0) return {curve.At(0) * scale, 0};
    float place = (x - left) / width;
    float height = curve.At(place) * scale;
    // The slope over a tiny step: a rise of 0.006 on a run of 0.06 leans about 5.7 degrees.
    float rise = curve.At(place + Step) * scale - height;
    return {height, std::atan2(rise, width * Step) * 180 / std::numbers::pi_v<float>};
}

}  // namespace Glyfen

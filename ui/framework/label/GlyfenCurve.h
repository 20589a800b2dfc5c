#pragma once

#include "engine/base/Curve.h"
#include "engine/scene/Node.h"

namespace Engine {
class Label;
}

namespace Glyfen {

// Bends the letters of a label along a curve, and again whenever the label is laid out.
// Switched off, the text is straight.
class GlyfenCurve : public Engine::Component {
public:
    void WarpText();

    template <class V>
    void Fields(V& v) {
        v("text", text_);
        v("curve", vertexCurve_);
        v("scale", curveScale_);
        v("adjustBounds", adjustBoundsByRectTransform_);
    }

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void ReactToTextChanged(Engine::Label& changed);

    Engine::Handle<Engine::Label> text_;        // on its own node unless named
    Engine::Curve vertexCurve_;                 // height from the left end, 0, to the right end, 1
    float curveScale_ = 60;                     // canvas units for a height of 1
    bool adjustBoundsByRectTransform_ = false;  // a text shorter than its box bends less
    bool isWarping_ = false;
};

// The height of a curve above a letter, and how much the letter leans there, in degrees.
struct CurvePoint {
    float height, angle;
};
CurvePoint PointOf(const Engine::Curve& curve, float scale, float x, float left, float width);

}  // namespace Glyfen

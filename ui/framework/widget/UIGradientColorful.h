#pragma once

#include "engine/base/Curve.h"
#include "engine/ui/MeshEffect.h"

namespace UI::Extension {

// Tints a picture or the letters of a text with a gradient.
class UIGradientColorful : public Engine::MeshEffect {
public:
    enum class Direction { Horizontal, Vertical, Angle, Diagonal };  // from the right, from below, by the rotation
    enum class GradientStyle { Rect, Fit, Split };                   // over the box, over what is shown, over each letter
    enum class ColorSpace { None, Gamma, Linear };                   // what the gradient's colours are turned into

    Direction GetDirection() const { return direction_; }
    void SetDirection(Direction direction) { Change(direction_, direction); }
    float Rotation() const;
    void SetRotation(float degrees) { Change(rotation_, degrees); }
    float Offset() const { return offset_.y; }
    void SetOffset(float offset) { Change(offset_.y, offset); }
    Engine::Vec2 Offset2() const { return offset_; }  // only y counts
    void SetOffset2(Engine::Vec2 offset) { Change(offset_, offset); }
    GradientStyle GetStyle() const { return style_; }
    void SetStyle(GradientStyle style) { Change(style_, style); }
    ColorSpace GetColorSpace() const { return colorSpace_; }
    void SetColorSpace(ColorSpace space) { Change(colorSpace_, space); }
    bool IgnoresAspectRatio() const { return ignoreAspectRatio_; }
    void SetIgnoreAspectRatio(bool ignore) { Change(ignoreAspectRatio_, ignore); }

    void ModifyMesh(Engine::Mesh& mesh, Engine::Graphic& graphic) override;

    template <class V>
    void Fields(V& v) {
        v("direction", direction_);
        v("gradient", gradient_);
        v("rotation", rotation_);
        v("offset", offset_);
        v("style", style_);
        v("colorSpace", colorSpace_);
        v("ignoreAspectRatio", ignoreAspectRatio_);
    }

private:
    template <class T>
    void Change(T& member, T value) {
        if (member == value) return;
        member = value;
        Redraw();
    }
    Engine::Vec2 Across(const Engine::Rect& area) const;  // the way of the gradient
    Engine::Color ColorAt(float place) const;

    Direction direction_ = Direction::Horizontal;
    Engine::Gradient gradient_;
    float rotation_ = 0;   // degrees
    Engine::Vec2 offset_;  // y shifts the gradient
    GradientStyle style_ = GradientStyle::Rect;
    ColorSpace colorSpace_ = ColorSpace::None;
    bool ignoreAspectRatio_ = true;
};

}  // namespace UI::Extension

#pragma once

#include <deque>

#include "engine/base/Curve.h"
#include "engine/draw/Renderer.h"

namespace Engine {

// A ribbon behind a moving node: comets, flying coins. It drops what it has when
// shown, so a pooled node never drags a line across the screen.
class Trail : public WorldRenderer {
public:
    // Multiplies the colours along the ribbon.
    void SetTint(Color tint);
    // Stretched along the ribbon, its right edge at the node.
    void SetSprite(SpriteRef sprite) { sprite_ = std::move(sprite); }
    void Clear();

    template <class V>
    void Fields(V& v) {
        WorldRenderer::Fields(v);
        v("seconds", seconds_);
        v("width", width_);
        v("widthOver", widthOver_);
        v("colorOver", colorOver_);
        v("tint", tint_);
        v("sprite", sprite_);
        v("material", material_);
    }

    // For the frame loop: follows all that are shown.
    static void UpdateAll();
    static void JoinFrame();

protected:
    void OnEnable() override;
    void OnDisable() override;
    void BuildMesh(Mesh& mesh) override;

private:
    struct Point {
        Vec2 place;
        double time;
    };
    void Update();

    float seconds_ = 0.3f;                        // how long a place is remembered
    float width_ = 40;                            // canvas units
    Curve widthOver_{{{.time = 0, .value = 1}}};  // 0 at the node, 1 at the end; so are the colours
    Gradient colorOver_;
    Color tint_;
    SpriteRef sprite_;
    MaterialRef material_;
    std::deque<Point> points_;  // the newest first
};

}  // namespace Engine

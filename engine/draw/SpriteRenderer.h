#pragma once

#include "engine/draw/Renderer.h"

namespace Engine {

// A sprite in the world: bubbles, the decoration of the board, aim lines.
class SpriteRenderer : public WorldRenderer {
public:
    const SpriteRef& GetSprite() const { return sprite_; }
    void SetSprite(SpriteRef sprite);
    Color GetColor() const { return color_; }
    void SetColor(Color color);
    float Alpha() const { return color_.a; }
    void SetAlpha(float alpha) { SetColor(color_.WithAlpha(alpha)); }
    const MaterialRef& GetMaterial() const { return material_; }
    void SetMaterial(MaterialRef material);

    // In world units. 0 on an axis: that of the sprite. A sliced sprite keeps its border.
    Vec2 DrawSize() const;
    void SetDrawSize(Vec2 size);
    // A tiled sprite repeats at its own size instead of being stretched; the tiles may be moved by a part of it.
    void SetTileShift(Vec2 shift);

    template <class V>
    void Fields(V& v) {
        WorldRenderer::Fields(v);
        v("sprite", sprite_);
        v("color", color_);
        v("material", material_);
        v("drawSize", drawSize_);
        v("tiled", isTiled_);
    }

protected:
    void BuildMesh(Mesh& mesh) override;

private:
    SpriteRef sprite_;
    Color color_;
    MaterialRef material_;
    Vec2 drawSize_;
    bool isTiled_ = false;
    Vec2 tileShift_;
};

}  // namespace Engine

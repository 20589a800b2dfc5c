#pragma once

#include "engine/draw/Renderer.h"

namespace Engine {

// A sprite in the world: bubbles, the board's decoration, aim lines.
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

    // In world units; the size of the sprite until set. A sliced sprite keeps its border.
    Vec2 DrawSize() const;
    void SetDrawSize(Vec2 size);
    bool IsFlippedX() const { return flippedX_; }
    void SetFlippedX(bool flipped);

protected:
    void BuildMesh(Mesh& mesh) override;

private:
    SpriteRef sprite_;
    Color color_;
    MaterialRef material_;
    Vec2 drawSize_;
    bool hasDrawSize_ = false;
    bool flippedX_ = false;
};

}  // namespace Engine

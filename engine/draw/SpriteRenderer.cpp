/*
 * Turns a sprite, its colour and its size into a mesh in the space of the node. The setters
 * compare first and mark the mesh only for a real change, so setting the same value each frame
 * causes no rebuild. BuildMesh then runs when the mesh is next asked for.
 */
#include "engine/draw/SpriteRenderer.h"

#include "engine/draw/SpriteMesh.h"
#include "engine/draw/WorldUnit.h"

namespace Engine {
namespace {


}  // namespace

void SpriteRenderer::SetSprite(SpriteRef sprite) {
    if (sprite_ == sprite) return;
    sprite_ = std::move(sprite);
    MarkMeshChanged();
}

void SpriteRenderer::SetColor(Color color) {
    if (color_ == color) return;
    color_ = color;
    MarkMeshChanged();
}

void SpriteRenderer::SetMaterial(MaterialRef material) {
    if (material_ == material) return;
    material_ = std::move(material);
    MarkMeshChanged();
}

void SpriteRenderer::SetDrawSize(Vec2 size) {
    if (drawSize_ == size) return;
    drawSize_ = size;
    MarkMeshChanged();
}

void SpriteRenderer::SetTileShift(Vec2 shift) {
    if (tileShift_ == shift) return;
    tileShift_ = shift;
    MarkMeshChanged();
}

// Each axis is decided alone: a sprite of 200 x 100 with a draw size of {3, 0} gives 3 x 1 world
// units.
Vec2 SpriteRenderer::DrawSize() const {
    Vec2 own = sprite_ ? sprite_->size * WorldUnit : Vec2{};
    return {drawSize_.x > 0 ? drawSize_.x : own.x, drawSize_.y > 0 ? drawSize_.y : own.y};
}

void SpriteRenderer::BuildMesh(Mesh& mesh) {
    if (!sprite_ || color_.a <= 0) return;
    Vec2 size = DrawSize();
    // Puts the pivot on the origin of the node: a size of 2 x 1 with the pivot in the middle
    // starts at -1, -0.5.
    Rect rect{-sprite_->pivot.x * size.x, -sprite_->pivot.y * size.y, size.x, size.y};
    SpritePlace place{.rect = rect, .shown = rect, .unit = WorldUnit};
    if (isTiled_) {
        AddTiles(mesh, *sprite_, place, tileShift_, color_, material_);
    } else {
        AddSprite(mesh, *sprite_, place, color_, material_);
    }
}

}  // namespace Engine

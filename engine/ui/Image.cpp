/*
 * Fills the mesh with a sprite, or with a plain quad if there is none and the image is solid, cut
 * to the filled part of the rectangle. Most changes touch just the mesh, but another sprite also
 * changes ContentSize, so the rectangle is told.
 */
#include "engine/ui/Image.h"

#include "engine/draw/SpriteMesh.h"
#include "engine/scene/Node.h"
#include "engine/ui/UiRect.h"

namespace Engine {

void Image::SetSprite(SpriteRef sprite) {
    if (sprite_ == sprite) return;
    sprite_ = std::move(sprite);
    MarkMeshChanged();
    GetNode().Rect()->ContentChanged();
}

void Image::SetFillAmount(float amount) {
    // Clamped before the comparison, so 1.5 on a full image changes nothing.
    amount = Clamp01(amount);
    if (fill_ == amount) return;
    fill_ = amount;
    MarkMeshChanged();
}

void Image::SetFillFrom(FillFrom side) {
    if (fillFrom_ == side) return;
    fillFrom_ = side;
    MarkMeshChanged();
}

void Image::SetSolid(bool solid) {
    if (isSolid_ == solid) return;
    isSolid_ = solid;
    MarkMeshChanged();
}

void Image::SetNativeSize() {
    if (sprite_) GetNode().Rect()->SetSize(sprite_->size);
}

Vec2 Image::ContentSize() const { return sprite_ ? sprite_->size : GetNode().Rect()->Size(); }

// With a width of 200 and a fill of 0.25 the part is 50 wide; from the right it starts 150 further
// along.
Rect Image::ShownPart(const Rect& rect) const {
    float width = rect.width * fill_, height = rect.height * fill_;
    switch (fillFrom_) {
        case FillFrom::Left: return {rect.x, rect.y, width, rect.height};
        case FillFrom::Right: return {rect.x + rect.width - width, rect.y, width, rect.height};
        case FillFrom::Bottom: return {rect.x, rect.y, rect.width, height};
        case FillFrom::Top: return {rect.x, rect.y + rect.height - height, rect.width, height};
    }
    return rect;
}

void Image::FillMesh(Mesh& mesh) {
    Rect rect = LocalRect();
    Rect shown = ShownPart(rect);
    // A fill of 0 ends here with an empty mesh.
    if (shown.width <= 0 || shown.height <= 0) return;
    if (sprite_) {
        AddSprite(mesh, *sprite_, {.rect = rect, .shown = shown, .tiled = isTiled_}, DrawnColor(), GetMaterial());
    } else if (isSolid_) {
        mesh.Use(nullptr, GetMaterial());
        mesh.AddQuad(shown, Rect{}, DrawnColor());
    }
}

}  // namespace Engine

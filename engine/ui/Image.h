#pragma once

#include "engine/draw/Sprite.h"
#include "engine/ui/Graphic.h"

namespace Engine {

enum class FillFrom { Left, Right, Bottom, Top };

// A picture stretched over its rectangle. Sprites with a border keep it
// unstretched. Without a sprite it draws nothing, unless it is solid: then it is
// a plain rectangle of its colour.
class Image : public Graphic {
public:
    const SpriteRef& GetSprite() const { return sprite_; }
    void SetSprite(SpriteRef sprite);

    // How much is shown, 0 to 1; the rest is cut off, not squeezed.
    float FillAmount() const { return fill_; }
    void SetFillAmount(float amount);
    void SetFillFrom(FillFrom side);

    void SetSolid(bool solid);
    void SetNativeSize();  // takes the size of the sprite
    Vec2 ContentSize() const override;

    template <class V>
    void Fields(V& v) {
        Graphic::Fields(v);
        v("sprite", sprite_);
        v("solid", isSolid_);
        v("tiled", isTiled_);
        v("fill", fill_);
        v("fillFrom", fillFrom_);
    }

protected:
    void FillMesh(Mesh& mesh) override;

private:
    Rect ShownPart(const Rect& rect) const;

    SpriteRef sprite_;
    bool isSolid_ = false;
    bool isTiled_ = false;  // a repeating texture at its own size
    FillFrom fillFrom_ = FillFrom::Left;
    float fill_ = 1;
};

// Catches touches and draws nothing.
class HitArea : public Graphic {
protected:
    void FillMesh(Mesh&) override {}
};

}  // namespace Engine

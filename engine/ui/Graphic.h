#pragma once

#include "engine/base/Math.h"
#include "engine/draw/Renderer.h"

// Something a page shows inside the rectangle of its node: a picture, a text, or
// nothing at all while it still catches the finger. Graphics are drawn in tree
// order; the last one drawn is the first one hit.
//
// The mesh is filled by the class itself and then changed by the mesh effects on
// the same node, only after something it depends on has changed.
namespace Engine {

class Graphic : public Renderer {
public:
    Color GetColor() const { return color_; }
    void SetColor(Color color);
    float Alpha() const { return color_.a; }
    void SetAlpha(float alpha) { SetColor(color_.WithAlpha(alpha)); }
    // Multiplies the colour. Belongs to the widget that shows its state with it.
    void SetTint(Color tint);
    const MaterialRef& GetMaterial() const { return material_; }
    void SetMaterial(MaterialRef material);

    // Touches end here instead of reaching what lies behind.
    bool CatchesTouches() const { return catchesTouches_; }
    void SetCatchesTouches(bool catches) { catchesTouches_ = catches; }

    // The size at which it shows all it has, without stretching.
    virtual Vec2 ContentSize() const { return {}; }

    template <class V>
    void Fields(V& v) {
        Renderer::Fields(v);
        v("color", color_);
        v("material", material_);
        v("catchesTouches", catchesTouches_);
    }

protected:
    virtual void FillMesh(Mesh& mesh) = 0;          // the mesh comes empty
    virtual void OnResize() { MarkMeshChanged(); }  // the rectangle has another size or pivot
    Color DrawnColor() const { return color_ * tint_; }
    Rect LocalRect() const;

    void OnCreate() override;
    void OnDestroy() override;

private:
    friend class UiRect;
    void BuildMesh(Mesh& mesh) final;

    Color color_, tint_;
    MaterialRef material_;
    bool catchesTouches_ = true;
};

}  // namespace Engine

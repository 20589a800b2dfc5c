/*
 * Ties a graphic to the rectangle of its node, and asks for a new mesh when its colour, tint or
 * material really changes.
 */
#include "engine/ui/Graphic.h"

#include "engine/scene/Node.h"
#include "engine/ui/MeshEffect.h"
#include "engine/ui/UiRect.h"

namespace Engine {

void Graphic::OnCreate() {
    // From here on the node has a rectangle, which LocalRect and OnDestroy use without a check.
    UiRect& rect = GetNode().MakeRect();
    rect.graphic_ = this;
    rect.ContentChanged();
}

void Graphic::OnDestroy() { GetNode().Rect()->graphic_ = nullptr; }

void Graphic::SetColor(Color color) {
    if (color_ == color) return;
    color_ = color;
    MarkMeshChanged();
}

void Graphic::SetTint(Color tint) {
    if (tint_ == tint) return;
    tint_ = tint;
    MarkMeshChanged();
}

void Graphic::SetMaterial(MaterialRef material) {
    if (material_ == material) return;
    material_ = std::move(material);
    MarkMeshChanged();
}

Rect Graphic::LocalRect() const { return GetNode().Rect()->LocalRect(); }

void Graphic::BuildMesh(Mesh& mesh) {
    FillMesh(mesh);
    // Effects run in component order, each on the mesh the one before has left.
    for (Component* component : GetNode().Components()) {
        auto* effect = dynamic_cast<MeshEffect*>(component);
        if (effect && effect->IsEnabled()) effect->ModifyMesh(mesh, *this);
    }
}

}  // namespace Engine

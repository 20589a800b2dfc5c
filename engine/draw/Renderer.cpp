#include "engine/draw/Renderer.h"

namespace Engine {

void Renderer::SetLayer(Layer layer) {
    if (sorting_ == Sorting::InCanvas) SetRelativeOrder(0);
    hasLayer_ = true;
    layer_ = layer;
}

void Renderer::SetOrder(int order) {
    sorting_ = Sorting::Absolute;
    order_ = order;
}

void Renderer::SetRelativeOrder(int offset) {
    sorting_ = Sorting::Relative;
    order_ = offset;
}

Mesh& Renderer::GetMesh() {
    if (!meshChanged_) return mesh_;
    meshChanged_ = false;
    mesh_.Clear();
    BuildMesh(mesh_);
    return mesh_;
}

}  // namespace Engine

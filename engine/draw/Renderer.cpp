/*
 * Sets the layer of a renderer and rebuilds its mesh, but only when it is asked for after a
 * change.
 */
#include "engine/draw/Renderer.h"

namespace Engine {

void Renderer::SetLayer(Layer layer) {
    layer_ = layer;
    // Relative(0) leaves the block of the canvas yet keeps its order number.
    if (order_.kind == SortOrder::Kind::InCanvas) order_ = SortOrder::Relative(0);
}

Mesh& Renderer::GetMesh() {
    if (!meshChanged_) return mesh_;
    // Reset before the build, so a change marked during it still counts for the next call.
    meshChanged_ = false;
    mesh_.Clear();
    BuildMesh(mesh_);
    OnMeshBuilt();
    return mesh_;
}

}  // namespace Engine

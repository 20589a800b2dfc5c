#pragma once

#include <optional>

#include "engine/draw/DrawScope.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/SortOrder.h"

namespace Engine {

// Base of everything that shows something: sprites, skeletons, particles,
// trails, and the graphics of pages. A renderer fills a mesh in the space of its
// node; the draw list asks for it again only after MarkMeshChanged, and takes
// care of place, order, masks and group alpha.
//
// Order: by layer, then order, then depth, then place in the tree. The graphics
// of a canvas are one block in tree order; a renderer that was given an order of
// its own leaves the block, and lies in front of canvases of the same order.
class Renderer : public Component {
public:
    Renderer* AsRenderer() final { return this; }

    // The layer is that of the canvas above until one is set here.
    Layer GetLayer() const { return layer_.value_or(context_.layer); }
    int Order() const { return order_.From(context_.order); }
    void SetLayer(Layer layer);
    void SetOrder(int order) { order_ = SortOrder::Absolute(order); }
    void SetSortOrder(SortOrder order) { order_ = order; }

    // As it stands now, built first if needed. Vertices written into it stay until the next rebuild.
    Mesh& GetMesh();
    // Something that BuildMesh reads has changed.
    void MarkMeshChanged() { meshChanged_ = true; }

    // What it took over from above when the tree was last looked at: see DrawList::BackToFront.
    const DrawContext& Context() const { return context_; }

    template <class V>
    void Fields(V& v) {
        v("layer", layer_);
        v("order", order_);
    }

protected:
    explicit Renderer(SortOrder order = {}) : order_(order) {}

    // The mesh comes empty.
    virtual void BuildMesh(Mesh& mesh) = 0;
    // The mesh is complete and may be asked for, or rebuilt.
    virtual void OnMeshBuilt() {}
    // Gives its memory back; it is built anew when it is needed.
    void ReleaseMesh() {
        mesh_ = {};
        meshChanged_ = true;
    }

private:
    friend class DrawList;

    Mesh mesh_;
    DrawContext context_;
    std::optional<Layer> layer_;
    SortOrder order_;
    bool meshChanged_ = true;
};

// Stands in the world: just in front of the canvas above, if there is one, until told otherwise.
class WorldRenderer : public Renderer {
protected:
    WorldRenderer() : Renderer(SortOrder::Relative(0)) {}
};

}  // namespace Engine

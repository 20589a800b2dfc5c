#pragma once

#include "engine/draw/DrawScope.h"
#include "engine/draw/Mesh.h"

namespace Engine {

// Base of everything that shows something: sprites, skeletons, particles,
// trails, labels, and the graphics of pages. A renderer fills a mesh in the
// space of its node; the draw list asks for it again only after MarkMeshChanged,
// and takes care of place, order, masks and group alpha.
//
// Pages: a graphic derives from Renderer itself and lies in the block of its
// canvas, in tree order. World things derive from WorldRenderer.
class Renderer : public Component {
public:
    Renderer* AsRenderer() final { return this; }

    // As it stands now, built first if needed. Vertices written into it stay until the next rebuild.
    Mesh& GetMesh();
    void RebuildMesh() { meshChanged_ = true, GetMesh(); }
    const DrawContext& Context() const { return context_; }  // as of the last look at the tree

protected:
    // The mesh comes empty.
    virtual void BuildMesh(Mesh& mesh) = 0;
    void MarkMeshChanged() { meshChanged_ = true; }

private:
    friend class DrawList;

    Mesh mesh_;
    DrawContext context_;
    bool meshChanged_ = true;
};

// A renderer with a place of its own in the order: layer, then order, then
// depth, then place in the tree. In front of a canvas of the same order.
class WorldRenderer : public Renderer {
public:
    Layer GetLayer() const { return relative_ ? Context().layer : layer_; }
    int Order() const { return relative_ ? Context().order + order_ : order_; }
    void SetLayer(Layer layer);
    void SetOrder(int order);
    // Counted from the nearest sorting canvas above, in its layer, wherever the node goes.
    void SetRelativeOrder(int offset);

private:
    friend class DrawList;

    Layer layer_ = Layer::Play;
    int order_ = 0;
    bool relative_ = false;
};

}  // namespace Engine

#pragma once

#include "engine/draw/DrawScope.h"
#include "engine/draw/Mesh.h"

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

    // The layer is that of the nearest sorting canvas above until one is set here.
    Layer GetLayer() const { return hasLayer_ ? layer_ : context_.layer; }
    int Order() const { return sorting_ == Sorting::Absolute ? order_ : context_.order + order_; }
    void SetLayer(Layer layer);
    void SetOrder(int order);
    // Counted from the nearest sorting canvas above, wherever the node goes.
    void SetRelativeOrder(int offset);

    // As it stands now, built first if needed. Vertices written into it stay until the next rebuild.
    Mesh& GetMesh();
    // Something that BuildMesh reads has changed.
    void MarkMeshChanged() { meshChanged_ = true; }

    // What it took over from above when the tree was last looked at: see DrawList::BackToFront.
    const DrawContext& Context() const { return context_; }

protected:
    enum class Sorting { InCanvas, Relative, Absolute };
    explicit Renderer(Sorting sorting = Sorting::InCanvas) : sorting_(sorting) {}

    // The mesh comes empty.
    virtual void BuildMesh(Mesh& mesh) = 0;

private:
    friend class DrawList;

    Mesh mesh_;
    DrawContext context_;
    Sorting sorting_;
    Layer layer_ = Layer::Play;
    bool hasLayer_ = false;
    int order_ = 0;
    bool meshChanged_ = true;
};

// Stands in the world: just in front of the canvas above, if there is one, until told otherwise.
class WorldRenderer : public Renderer {
protected:
    WorldRenderer() : Renderer(Sorting::Relative) {}
};

}  // namespace Engine

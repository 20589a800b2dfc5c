#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/draw/Renderer.h"
#include "engine/scene/Placement.h"

namespace Engine {

// What one draw call needs besides the vertices.
struct DrawBatch {
    // Turns a world point into a point of the mask's sprite, 0 to 1 on both axes.
    struct Mask {
        TextureRef texture;
        Rect area;
        Placement fromWorld;
        friend bool operator==(const Mask&, const Mask&) = default;
    };

    TextureRef texture;  // none: plain colour
    Look look;
    bool isClipped = false;
    Rect clip;  // in the world
    bool isMasked = false;
    Mask mask;
    int firstIndex = 0;
    int indexCount = 0;

    friend bool operator==(const DrawBatch&, const DrawBatch&) = default;
};

// All triangles of a picture, back to front, in world units.
struct DrawFrame {
    std::vector<Vertex> vertices;
    std::vector<std::uint32_t> indices;
    std::vector<DrawBatch> batches;

    void Clear();
    bool ShowsSameAs(const DrawFrame& other) const;
};

// Everything visible in the scene in one order, back to front. The tree is
// walked only when something in it came, went, or was shown, hidden or sorted
// anew; a frame in which things only move reads their places again.
class DrawList {
public:
    static DrawList& Get();

    // As of now. Hit tests walk it backward and ask the clip area of each context.
    std::span<Renderer* const> BackToFront();

    // Asks for a walk of the tree. Scopes and renderers do it by themselves.
    void MarkChanged() { isChanged_ = true; }

    // Fills in the triangles of this moment; things outside the view are left out.
    void Build(const Rect& view, DrawFrame& frame);

private:
    struct Item {
        std::int64_t rank = 0;  // layer, order, and whether it stands in front of the canvases there
        double depth = 0;
        int block = 0;  // of a canvas; within it only the place in the tree counts
        int place = 0;
        Renderer* renderer = nullptr;
    };
    void Refresh();
    void Walk(const Node& node, DrawContext context, int block);
    static void Rank(Item& item);
    static bool IsBehind(const Item& a, const Item& b);
    void Emit(Renderer& renderer, const Rect& view, DrawFrame& frame);
    DrawBatch& BatchFor(const Mesh::Part& part, const DrawContext& context, DrawFrame& frame);

    bool isChanged_ = true;
    std::uint64_t treeVersion_ = 0;
    int blockCount_ = 0;
    std::vector<Item> items_;
    std::vector<Renderer*> sorted_;
    const ClipArea* clip_ = nullptr;  // the one worked out last
    Rect clipInWorld_;
};

}  // namespace Engine

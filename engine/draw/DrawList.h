#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/draw/Renderer.h"

namespace Engine {

// Everything visible in the scene in one order, back to front. The tree is
// walked only when something in it came, went, or was shown, hidden or sorted
// anew; a frame in which things only move reads their places again.
class DrawList {
public:
    static DrawList& Get();

    // As of now. Hit tests walk it backward and ask ClipArea::Contains of each context.
    std::span<Renderer* const> BackToFront();

    // Asks for a walk of the tree. Scopes and renderers do it by themselves.
    void MarkChanged() { changed_ = true; }

    // What one draw call needs besides the vertices.
    struct Batch {
        Texture* texture;
        Material look;       // as it was when the frame was built
        Rect clip;           // in the world
        const MaskShape* mask;
        int firstIndex;
        int indexCount;
    };
    struct Frame {
        std::vector<Vertex> vertices;  // in the world
        std::vector<std::uint32_t> indices;
        std::vector<Batch> batches;
    };
    // The triangles of this frame; things outside the view are left out.
    const Frame& Build(const Rect& view);

private:
    struct Item {
        int layer, order;
        bool inBlock;
        double depth;
        int block, place;
        Renderer* renderer;
    };

    bool changed_ = true;
    std::uint64_t treeVersion_ = 0;
    std::vector<Item> items_;
    std::vector<Renderer*> sorted_;
    Frame frame_;
};

}  // namespace Engine

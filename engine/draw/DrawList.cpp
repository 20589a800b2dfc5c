/*
 * Sorts the renderers of the node tree back to front and turns their meshes into one frame of
 * triangles in the world. Refresh walks the tree if it changed, then ranks the items anew each
 * time; Walk leaves every listed renderer its context, which Rank and Emit read later. Build
 * passes the renderers in order to Emit, which drops what cannot be seen and moves the rest into
 * the world, while BatchFor joins neighbours that need the same draw call.
 */
#include "engine/draw/DrawList.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <type_traits>

#include "engine/base/Guard.h"
#include "engine/scene/Node.h"

namespace Engine {
namespace {

// Pooled views wait this far outside the world; nothing is as large as that.
constexpr float Parked = 5000;

struct Bounds {
    float left, bottom, right, top;

    // Needs at least one vertex. Emit ensures it, since IsClear is true for a mesh without
    // vertices.
    explicit Bounds(std::span<const Vertex> vertices) {
        left = right = vertices[0].position.x;
        bottom = top = vertices[0].position.y;
        for (const Vertex& vertex : vertices.subspan(1)) {
            left = std::min(left, vertex.position.x);
            right = std::max(right, vertex.position.x);
            bottom = std::min(bottom, vertex.position.y);
            top = std::max(top, vertex.position.y);
        }
    }
    bool Meets(const Rect& area) const {
        return left < area.x + area.width && right > area.x && bottom < area.y + area.height && top > area.y;
    }
};

bool IsClear(const Mesh& mesh) {
    return std::ranges::all_of(mesh.vertices, [](const Vertex& vertex) { return vertex.color.a == 0; });
}

// Without a texture when the shape is squeezed flat.
DrawBatch::Mask MaskOf(const MaskShape& shape) {
    const Sprite& sprite = *shape.sprite;
    // The pixels cover only a part of the rectangle when clear edges were cut off.
    Vec2 scale{shape.rect.width / sprite.size.x, shape.rect.height / sprite.size.y};
    // A rectangle 200 wide for a sprite of size 100 has scale 2, so pixels that begin at 10 begin
    // 20 into the rectangle.
    Rect drawn{shape.rect.x + sprite.drawn.x * scale.x, shape.rect.y + sprite.drawn.y * scale.y, sprite.drawn.width * scale.x,
               sprite.drawn.height * scale.y};

    const Placement& node = shape.node->World();
    Vec2 corner = node.Apply({drawn.x, drawn.y}), x = node.xAxis * drawn.width, y = node.yAxis * drawn.height;
    // The signed area of the drawn part in the world. Negative means mirrored, which can still be
    // inverted; 0 cannot.
    float area = x.x * y.y - x.y * y.x;
    if (area == 0) return {};
    DrawBatch::Mask mask{sprite.texture, sprite.area, {}};
    // The inverse of the drawn part's axes. With x = (2, 0), y = (0, 4) and corner (10, 20) the
    // area is 8, the new axes are (0.5, 0) and (0, 0.25) and the origin is (-5, -5), so the world
    // point (11, 22) lands on (0.5, 0.5).
    mask.fromWorld.xAxis = {y.y / area, -x.y / area};
    mask.fromWorld.yAxis = {-y.x / area, x.x / area};
    mask.fromWorld.origin = (mask.fromWorld.xAxis * corner.x + mask.fromWorld.yAxis * corner.y) * -1;
    return mask;
}

}  // namespace

void DrawFrame::Clear() {
    vertices.clear();
    indices.clear();
    batches.clear();
}

bool DrawFrame::ShowsSameAs(const DrawFrame& other) const {
    // Bytes decide, so 0 and -0 count as different positions.
    static_assert(std::has_unique_object_representations_v<Color32> && sizeof(Vertex) == 24);  // no gaps to compare
    return indices == other.indices && batches == other.batches && vertices.size() == other.vertices.size() &&
           (vertices.empty() || std::memcmp(vertices.data(), other.vertices.data(), vertices.size() * sizeof(Vertex)) == 0);
}

DrawList& DrawList::Get() {
    static DrawList list;
    return list;
}

// The span looks into sorted_; the next BackToFront or Build makes it invalid.
std::span<Renderer* const> DrawList::BackToFront() {
    Refresh();
    return sorted_;
}

void DrawList::Refresh() {
    if (isChanged_ || treeVersion_ != Node::TreeVersion()) {
        // Reset before the walk, so that a MarkChanged during it is kept for the next call.
        isChanged_ = false;
        treeVersion_ = Node::TreeVersion();
        items_.clear();
        blockCount_ = 0;
        for (Node* root : Node::Roots()) Walk(*root, {}, 0);
    }
    for (Item& item : items_) Rank(item);
    if (!std::is_sorted(items_.begin(), items_.end(), IsBehind)) std::sort(items_.begin(), items_.end(), IsBehind);

    sorted_.clear();
    for (const Item& item : items_) sorted_.push_back(item.renderer);
}

// The context comes by value: what scopes change reaches the children but not the siblings.
void DrawList::Walk(const Node& node, DrawContext context, int block) {
    if (!node.IsActive()) return;
    const Component* outerBlock = context.block;
    // All scopes go first, so a renderer listed before a scope on the same node is affected too.
    for (Component* component : node.Components()) {
        DrawScope* scope = component->AsDrawScope();
        if (scope) scope->Enter(context);
    }
    if (context.hidden) return;
    // A scope has named a new block. Numbers grow in tree order, which puts later canvases in
    // front at equal rank.
    if (context.block != outerBlock) block = ++blockCount_;

    for (Component* component : node.Components()) {
        Renderer* renderer = component->AsRenderer();
        if (!renderer || !renderer->IsEnabled()) continue;
        renderer->context_ = context;
        items_.push_back({.block = block, .place = static_cast<int>(items_.size()), .renderer = renderer});
    }
    for (const Node* child : node.Children()) Walk(*child, context, block);
}

void DrawList::Rank(Item& item) {
    const Renderer& renderer = *item.renderer;
    bool inCanvas = renderer.order_.kind == SortOrder::Kind::InCanvas && renderer.context_.block;
    // Doubling frees the lowest bit for the canvas flag: layer 1 with order 5 gives 8589934602 in
    // a canvas and 8589934603 outside, which is in front. The order is added, so a negative one
    // falls just below order 0 of its layer.
    item.rank = ((static_cast<std::int64_t>(renderer.GetLayer()) << 32) + renderer.Order()) * 2 + (inCanvas ? 0 : 1);
    item.depth = inCanvas ? 0 : renderer.GetNode().World().depth;
}

bool DrawList::IsBehind(const Item& a, const Item& b) {
    if (a.rank != b.rank) return a.rank < b.rank;
    if (a.depth != b.depth) return a.depth > b.depth;
    bool inCanvas = a.rank % 2 == 0;
    if (inCanvas && a.block != b.block) return a.block < b.block;
    // No two items share a place, so ties cannot come out differently from one sort to the next.
    return a.place < b.place;
}

void DrawList::Build(const Rect& view, DrawFrame& frame) {
    Refresh();
    frame.Clear();
    // The rectangle worked out last holds only within one Build, as areas may move between frames.
    clip_ = nullptr;
    for (Renderer* renderer : sorted_) Emit(*renderer, view, frame);
}

void DrawList::Emit(Renderer& renderer, const Rect& view, DrawFrame& frame) {
    const DrawContext& context = renderer.context_;
    const Placement& place = renderer.GetNode().World();
    if (context.alpha <= 0 || place.origin.y > Parked) return;
    // After an error it shows as much as it got ready, and its neighbours all.
    Guarded(renderer.GetNode().Name(), [&] { renderer.GetMesh(); });
    const Mesh& mesh = renderer.GetMesh();
    if (mesh.IsEmpty() || IsClear(mesh) || (context.mask && !MaskOf(*context.mask).texture)) return;

    if (context.clip && context.clip != clip_) {
        clip_ = context.clip;
        clipInWorld_ = clip_->InWorld();
    }

    std::size_t first = frame.vertices.size();
    frame.vertices.insert(frame.vertices.end(), mesh.vertices.begin(), mesh.vertices.end());
    // Taken after the insert, which may move the storage.
    std::span<Vertex> vertices(frame.vertices.data() + first, mesh.vertices.size());
    if (!mesh.inWorld) {
        for (Vertex& vertex : vertices) vertex.position = place.Apply(vertex.position);
    }
    Bounds bounds(vertices);
    if (!bounds.Meets(view) || (context.clip && !bounds.Meets(clipInWorld_))) {
        // Nothing refers to these vertices yet, so they can simply be taken back.
        frame.vertices.resize(first);
        return;
    }
    if (context.alpha < 1) {
        for (Vertex& vertex : vertices) {
            vertex.color.a = static_cast<std::uint8_t>(static_cast<float>(vertex.color.a) * context.alpha + 0.5f);
        }
    }

    for (const Mesh::Part& part : mesh.parts) {
        if (part.indexCount == 0) continue;
        // BatchFor must come before the indices are added: a new batch starts at their present
        // count.
        BatchFor(part, context, frame).indexCount += part.indexCount;
        auto from = mesh.indices.begin() + part.firstIndex;
        // Indices count from the mesh's own first vertex: 2 becomes 102 when 100 vertices came
        // before.
        std::transform(from, from + part.indexCount, std::back_inserter(frame.indices),
                       [first](std::uint32_t index) { return index + static_cast<std::uint32_t>(first); });
    }
}

DrawBatch& DrawList::BatchFor(const Mesh::Part& part, const DrawContext& context, DrawFrame& frame) {
    static const Look Plain;
    const Look& look = part.material ? *part.material : Plain;
    const Rect clip = context.clip ? clipInWorld_ : Rect{};
    const bool isMasked = context.mask != nullptr;
    // Looks are compared by value, so different materials with equal settings share a call. Masked
    // parts each get their own batch.
    if (!frame.batches.empty() && !isMasked) {
        DrawBatch& last = frame.batches.back();
        bool isSameCall = last.texture == part.texture && last.look == look && last.isClipped == (context.clip != nullptr) &&
                          last.clip == clip && !last.isMasked;
        if (isSameCall) return last;
    }
    DrawBatch& batch = frame.batches.emplace_back();
    batch.texture = part.texture;
    batch.look = look;
    batch.isClipped = context.clip != nullptr;
    batch.clip = clip;
    batch.isMasked = isMasked;
    if (isMasked) batch.mask = MaskOf(*context.mask);
    batch.firstIndex = static_cast<int>(frame.indices.size());
    return batch;
}

}  // namespace Engine

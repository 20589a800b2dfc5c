/*
 * Adds shadows and outlines to a finished mesh by drawing recoloured copies of its vertices before
 * the shape itself. Shadow and Outline differ in the offsets they pass to AddBehind, which does
 * the work. Effects on one node build on each other's result, so a later one copies the earlier
 * copies too and the vertex counts multiply.
 */
#include "engine/ui/MeshEffect.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/scene/Node.h"
#include "engine/text/GlyphPicture.h"
#include "engine/text/Label.h"
#include "engine/ui/Graphic.h"

namespace Engine {

void MeshEffect::Redraw() {
    if (auto* graphic = GetNode().Get<Graphic>()) graphic->MarkMeshChanged();
}

void Shadow::SetColor(Color color) {
    if (color_ == color) return;
    color_ = color;
    Redraw();
}

void Shadow::SetDistance(Vec2 distance) {
    if (distance_ == distance) return;
    distance_ = distance;
    Redraw();
}

void Shadow::ModifyMesh(Mesh& mesh, Graphic&) { AddBehind(mesh, std::array{distance_}); }

// The vertices of the shape keep their numbers, since labels remember them; only the order of drawing changes.
void Shadow::AddBehind(Mesh& mesh, std::span<const Vec2> offsets, int thicker) const {
    // Taken before any copy is appended, so each offset copies the shape alone and not the copies
    // before it.
    const std::size_t count = mesh.vertices.size();
    const std::vector<Mesh::Part> shape = std::move(mesh.parts);
    const auto indices = std::move(mesh.indices);

    mesh.parts.clear();
    mesh.indices.clear();
    auto draw = [&](const Mesh::Part& part, std::size_t firstVertex) {
        mesh.Use(part.texture, part.material);
        for (int i = 0; i < part.indexCount; ++i) {
            // Indices count from the start of the vertex array, so those of a copy are shifted to
            // where its vertices begin.
            mesh.indices.push_back(indices[part.firstIndex + i] + firstVertex);
        }
        mesh.parts.back().indexCount += part.indexCount;
    };
    const Color32 color = color_;
    for (Vec2 offset : offsets) {
        const std::size_t first = mesh.vertices.size();
        for (std::size_t i = 0; i < count; ++i) {
            Vertex copy = mesh.vertices[i];
            copy.position = copy.position + offset;
            // A zero edge is left alone, and lowering stops at 1 so that no other vertex becomes
            // zero: with thicker at 30, 100 becomes 70 and 20 becomes 1.
            if (copy.edge > 0) copy.edge = static_cast<std::uint8_t>(std::max(copy.edge - thicker, 1));
            // The alphas multiply, so a faded shape gets a faded shadow: 128 and 128 give 64.
            copy.color = Color32(color.r, color.g, color.b, color.a * copy.color.a / 255);
            mesh.vertices.push_back(copy);
        }
        for (const Mesh::Part& part : shape) draw(part, first);
    }
    for (const Mesh::Part& part : shape) draw(part, 0);
}

void Outline::ModifyMesh(Mesh& mesh, Graphic& graphic) {
    const Vec2 d = Distance();
    if (auto* label = dynamic_cast<Label*>(&graphic)) {
        // A label needs just one thicker copy in place. The width is taken relative to the font
        // size, so 2 at size 40 is 0.05.
        float part = std::max(std::abs(d.x), std::abs(d.y)) / std::max(label->Layout().FontSize(), 1.0f);
        AddBehind(mesh, std::array{Vec2{}}, static_cast<int>(part * EdgeStep * 255));
        return;
    }
    // One over the square root of two, so that with equal x and y the diagonal copies lie as far
    // out as the straight ones.
    constexpr float Slant = 0.7071068f;
    AddBehind(mesh,
              std::array{Vec2{d.x, 0}, Vec2{-d.x, 0}, Vec2{0, d.y}, Vec2{0, -d.y}, Vec2{d.x * Slant, d.y * Slant},
                         Vec2{-d.x * Slant, d.y * Slant}, Vec2{d.x * Slant, -d.y * Slant}, Vec2{-d.x * Slant, -d.y * Slant}});
}

}  // namespace Engine

/*
 * Collects the triangles of a mesh in parts. Use opens a part at the present end of the indices,
 * and both forms of AddQuad end in AddTriangles, which adds to the last part; so Use has to come
 * before the shapes it is meant for.
 */
#include "engine/draw/Mesh.h"

namespace Engine {

void Mesh::Clear() {
    vertices.clear();
    indices.clear();
    parts.clear();
    inWorld = false;
}

void Mesh::Use(const TextureRef& texture, const MaterialRef& material) {
    if (!parts.empty() && parts.back().texture == texture && parts.back().material == material) return;
    parts.push_back({texture, material, static_cast<int>(indices.size()), 0});
}

Vertex* Mesh::AddQuad(const Rect& place, const Rect& area, Color32 color) {
    float right = place.x + place.width, top = place.y + place.height;
    const Vec2 corners[4] = {{place.x, place.y}, {place.x, top}, {right, top}, {right, place.y}};
    return AddQuad(corners, area, color);
}

Vertex* Mesh::AddQuad(std::span<const Vec2, 4> corners, const Rect& area, Color32 color) {
    constexpr std::uint16_t Order[] = {0, 1, 2, 0, 2, 3};
    float right = area.x + area.width, bottom = area.y + area.height;
    // Texture y runs down, so the lower corners take the larger y of the area.
    const Vertex quad[4] = {
        {corners[0], {area.x, bottom}, color},
        {corners[1], {area.x, area.y}, color},
        {corners[2], {right, area.y}, color},
        {corners[3], {right, bottom}, color},
    };
    AddTriangles(quad, Order);
    // Valid until more vertices are added, which may move them.
    return &vertices[vertices.size() - 4];
}

void Mesh::AddTriangles(std::span<const Vertex> corners, std::span<const std::uint16_t> order) {
    // Without a Use before it, a part of plain colour is opened.
    if (parts.empty()) parts.emplace_back();
    std::size_t first = vertices.size();
    vertices.insert(vertices.end(), corners.begin(), corners.end());
    for (std::uint16_t corner : order) indices.push_back(static_cast<std::uint32_t>(first + corner));
    parts.back().indexCount += static_cast<int>(order.size());
}

}  // namespace Engine

#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/base/Math.h"
#include "engine/draw/Material.h"
#include "engine/draw/Texture.h"

namespace Engine {

struct Color32 {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;

    constexpr Color32() = default;
    constexpr Color32(int r, int g, int b, int a = 255)
        : r(static_cast<std::uint8_t>(r)),
          g(static_cast<std::uint8_t>(g)),
          b(static_cast<std::uint8_t>(b)),
          a(static_cast<std::uint8_t>(a)) {}
    constexpr Color32(Color c) : Color32(Byte(c.r), Byte(c.g), Byte(c.b), Byte(c.a)) {}
    friend constexpr bool operator==(Color32, Color32) = default;

private:
    static constexpr int Byte(float part) { return static_cast<int>(Clamp01(part) * 255 + 0.5f); }
};

struct Vertex {
    Vec2 position;
    Vec2 uv;  // 0 to 1, y down from the top edge of the texture
    Color32 color;
    // For letters, whose texture holds distances: where the edge lies and how soft it is.
    std::uint8_t edge = 0, softness = 0;
    std::uint16_t unused = 0;  // frames are compared byte by byte: no gap may hold chance
};

// What one renderer shows, in the space of its node: triangles in the order in
// which they are drawn, cut into parts that share a texture and a material.
class Mesh {
public:
    struct Part {
        TextureRef texture;  // none: plain colour
        MaterialRef material;
        int firstIndex = 0;
        int indexCount = 0;
    };

    std::vector<Vertex> vertices;
    std::vector<std::uint32_t> indices;
    std::vector<Part> parts;
    bool inWorld = false;  // positions are world units already, whatever the node does

    void Clear();
    bool IsEmpty() const { return indices.empty(); }

    // What follows is drawn with these.
    void Use(const TextureRef& texture, const MaterialRef& material = nullptr);

    // Adds two triangles. The 4 new vertices run from the lower left corner
    // clockwise; `area` is a part of the texture as in Sprite.
    Vertex* AddQuad(const Rect& place, const Rect& area, Color32 color);
    Vertex* AddQuad(std::span<const Vec2, 4> corners, const Rect& area, Color32 color);
    void AddTriangles(std::span<const Vertex> corners, std::span<const std::uint16_t> order);
};

}  // namespace Engine

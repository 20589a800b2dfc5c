#include "engine/draw/SpriteMesh.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace Engine {
namespace {

// A cut through the sprite along one axis: its place in the rectangle and in the texture.
struct Stop {
    float place = 0;
    float texture = 0;
};

struct Slice {
    Stop from, to;
};

// The two borders and the middle, as far as they show.
struct Slices {
    std::array<Slice, 3> all;
    std::size_t count = 0;

    auto begin() const { return all.begin(); }
    auto end() const { return all.begin() + count; }
};

// One axis of a sprite: its length, borders and pixels, and the stretch of texture that holds the pixels.
struct Axis {
    float size, nearBorder, farBorder;
    float drawnFrom, drawnTo;
    float textureFrom, textureTo;
};

// Cuts where the borders end, for the part of the sprite that has pixels and is shown.
Slices CutAxis(const Axis& axis, float start, float length, float unit, float shownFrom, float shownTo) {
    float nearLength = axis.nearBorder * unit, farLength = axis.farBorder * unit;
    float borders = nearLength + farLength;
    if (borders > length && borders > 0) {  // no room for the borders: they share it
        nearLength *= length / borders;
        farLength *= length / borders;
    }
    const float inSprite[] = {0, axis.nearBorder, axis.size - axis.farBorder, axis.size};
    const float inRect[] = {start, start + nearLength, start + length - farLength, start + length};
    auto textureAt = [&](float at) {
        return Mix(axis.textureFrom, axis.textureTo, (at - axis.drawnFrom) / (axis.drawnTo - axis.drawnFrom));
    };

    Slices slices;
    for (int i = 0; i < 3; ++i) {
        const float first = std::max(inSprite[i], axis.drawnFrom), last = std::min(inSprite[i + 1], axis.drawnTo);
        if (first > last) continue;
        // Borders that meet in the sprite have the line between them as their middle.
        const float whole = inSprite[i + 1] - inSprite[i];
        auto placeOf = [&](float at) {
            return std::lerp(inRect[i], inRect[i + 1], (at - inSprite[i]) / whole);
        };  // exact at the seams
        const Stop a{whole > 0 ? placeOf(first) : inRect[i], textureAt(first)};
        const Stop b{whole > 0 ? placeOf(last) : inRect[i + 1], textureAt(last)};

        auto cutAt = [&](float place) { return Stop{place, Mix(a.texture, b.texture, (place - a.place) / (b.place - a.place))}; };
        const float from = std::max(a.place, shownFrom), to = std::min(b.place, shownTo);
        if (from < to) slices.all[slices.count++] = {cutAt(from), cutAt(to)};
    }
    return slices;
}

}  // namespace

void AddSprite(Mesh& mesh, const Sprite& sprite, const SpritePlace& place, Color32 color, const MaterialRef& material) {
    const Rect &rect = place.rect, &shown = place.shown, &drawn = sprite.drawn, &area = sprite.area;
    if (drawn.width <= 0 || drawn.height <= 0) return;

    mesh.Use(sprite.texture, material);
    Axis across{sprite.size.x, sprite.border.left, sprite.border.right, drawn.x, drawn.x + drawn.width,
                area.x,        area.x + area.width};
    Axis up{sprite.size.y, sprite.border.bottom, sprite.border.top, drawn.y, drawn.y + drawn.height, area.y + area.height,
            area.y};
    if (place.tiled) {
        across.textureTo = across.textureFrom + rect.width / (sprite.size.x * place.unit);
        up.textureTo = up.textureFrom - rect.height / (sprite.size.y * place.unit);
    }
    const Slices columns = CutAxis(across, rect.x, rect.width, place.unit, shown.x, shown.x + shown.width);
    const Slices rows = CutAxis(up, rect.y, rect.height, place.unit, shown.y, shown.y + shown.height);
    for (const auto& [low, high] : rows) {
        for (const auto& [left, right] : columns) {
            mesh.AddQuad(Rect{left.place, low.place, right.place - left.place, high.place - low.place},
                         Rect{left.texture, high.texture, right.texture - left.texture, low.texture - high.texture}, color);
        }
    }
}

void AddTiles(Mesh& mesh, const Sprite& sprite, const SpritePlace& place, Vec2 shift, Color32 color,
              const MaterialRef& material) {
    Vec2 tile = sprite.size * place.unit;
    if (tile.x <= 0 || tile.y <= 0) return;
    const Rect& rect = place.rect;
    // The first tile begins at or before the edge.
    auto first = [](float part) { return part - std::ceil(part); };
    for (float y = rect.y + first(shift.y) * tile.y; y < rect.y + rect.height; y += tile.y) {
        for (float x = rect.x + first(shift.x) * tile.x; x < rect.x + rect.width; x += tile.x) {
            AddSprite(mesh, sprite, {.rect = {x, y, tile.x, tile.y}, .shown = place.shown, .unit = place.unit}, color, material);
        }
    }
}

}  // namespace Engine

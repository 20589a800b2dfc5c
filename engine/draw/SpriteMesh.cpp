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

struct Stops {
    std::array<Stop, 4> at;
    int count = 0;
};

// One axis of a sprite: its length, borders and pixels, and the stretch of texture that holds the pixels.
struct Axis {
    float size, nearBorder, farBorder;
    float drawnFrom, drawnTo;
    float textureFrom, textureTo;
};

// Cuts where the borders end, for the part of the sprite that has pixels and is shown.
Stops CutAxis(const Axis& axis, float start, float length, float unit, float shownFrom, float shownTo) {
    float nearLength = axis.nearBorder * unit, farLength = axis.farBorder * unit;
    float borders = nearLength + farLength;
    if (borders > length && borders > 0) {  // no room for the borders: they share it
        nearLength *= length / borders;
        farLength *= length / borders;
    }
    auto placeOf = [&](float inSprite) {
        if (axis.nearBorder > 0 && inSprite < axis.nearBorder) return start + inSprite / axis.nearBorder * nearLength;
        float fromEnd = axis.size - inSprite;
        if (axis.farBorder > 0 && fromEnd < axis.farBorder) return start + length - fromEnd / axis.farBorder * farLength;
        float middle = axis.size - axis.nearBorder - axis.farBorder;
        float part = middle > 0 ? (inSprite - axis.nearBorder) / middle : 0;
        return start + nearLength + part * (length - nearLength - farLength);
    };
    auto stopAt = [&](float inSprite) {
        float part = (inSprite - axis.drawnFrom) / (axis.drawnTo - axis.drawnFrom);
        return Stop{placeOf(inSprite), Mix(axis.textureFrom, axis.textureTo, part)};
    };

    Stops whole;
    whole.at[whole.count++] = stopAt(axis.drawnFrom);
    for (float cut : {axis.nearBorder, axis.size - axis.farBorder}) {
        bool isBorder = cut > 0 && cut < axis.size;
        if (isBorder && cut > axis.drawnFrom && cut < axis.drawnTo) whole.at[whole.count++] = stopAt(cut);
    }
    whole.at[whole.count++] = stopAt(axis.drawnTo);

    Stops shown;
    auto cutAt = [&](int i, float place) {
        const Stop &a = whole.at[i], &b = whole.at[i + 1];
        return Stop{place, Mix(a.texture, b.texture, (place - a.place) / (b.place - a.place))};
    };
    for (int i = 0; i + 1 < whole.count; ++i) {
        float from = std::max(whole.at[i].place, shownFrom), to = std::min(whole.at[i + 1].place, shownTo);
        if (from >= to) continue;
        if (shown.count == 0) shown.at[shown.count++] = cutAt(i, from);
        shown.at[shown.count++] = cutAt(i, to);
    }
    return shown;
}

}  // namespace

void AddSprite(Mesh& mesh, const Sprite& sprite, const SpritePlace& place, Color32 color, const MaterialRef& material) {
    const Rect &rect = place.rect, &shown = place.shown, &drawn = sprite.drawn, &area = sprite.area;
    if (drawn.width <= 0 || drawn.height <= 0) return;

    mesh.Use(sprite.texture, material);
    Axis across{sprite.size.x, sprite.border.left, sprite.border.right, drawn.x, drawn.x + drawn.width,
                area.x, area.x + area.width};
    Axis up{sprite.size.y, sprite.border.bottom, sprite.border.top, drawn.y, drawn.y + drawn.height,
            area.y + area.height, area.y};
    if (place.tiled) {
        across.textureTo = across.textureFrom + rect.width / (sprite.size.x * place.unit);
        up.textureTo = up.textureFrom - rect.height / (sprite.size.y * place.unit);
    }
    Stops xs = CutAxis(across, rect.x, rect.width, place.unit, shown.x, shown.x + shown.width);
    Stops ys = CutAxis(up, rect.y, rect.height, place.unit, shown.y, shown.y + shown.height);
    for (int row = 0; row + 1 < ys.count; ++row) {
        for (int column = 0; column + 1 < xs.count; ++column) {
            const Stop &left = xs.at[column], &right = xs.at[column + 1];
            const Stop &low = ys.at[row], &high = ys.at[row + 1];
            mesh.AddQuad(Rect{left.place, low.place, right.place - left.place, high.place - low.place},
                         Rect{left.texture, high.texture, right.texture - left.texture, low.texture - high.texture},
                         color);
        }
    }
}

void AddTiles(Mesh& mesh, const Sprite& sprite, const SpritePlace& place, Vec2 shift, Color32 color, const MaterialRef& material) {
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

#pragma once

#include "engine/draw/Mesh.h"
#include "engine/draw/Sprite.h"

namespace Engine {

// How a sprite is laid into a rectangle. What lies outside the shown part is cut
// off, so a bar can be filled without squeezing its picture.
struct SpritePlace {
    Rect rect;
    Rect shown;          // in the same space; the whole rect for all of it
    float unit = 1;      // length of one unit of the sprite, for the borders that don't stretch
    bool tiled = false;  // repeats at its own size; for sprites that are a whole repeating texture
};

void AddSprite(Mesh& mesh, const Sprite& sprite, const SpritePlace& place, Color32 color, const MaterialRef& material = nullptr);

// Any sprite again and again at its own size, from the lower left corner, the last ones cut off. All of them are
// moved to the upper right by a part of that size.
void AddTiles(Mesh& mesh, const Sprite& sprite, const SpritePlace& place, Vec2 shift, Color32 color,
              const MaterialRef& material = nullptr);

}  // namespace Engine

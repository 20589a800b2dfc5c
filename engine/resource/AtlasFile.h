#pragma once

#include <cstddef>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/resource/PackFile.h"

// An atlas as it lies in a pack: pages of pixels and the sprites on them. Plain
// data; the renderer turns it into textures. One canvas unit is one pixel unless
// the picture asked for fewer.
namespace Engine {

struct AtlasFile {
    struct Page {
        int width = 0, height = 0;
        std::span<const std::byte> pixels;  // 4 bytes each, red first, multiplied by alpha; rows from the top
    };
    struct Border {
        float left = 0, bottom = 0, right = 0, top = 0;  // canvas units that never stretch
    };
    struct Sprite {
        std::string_view name;
        int page = 0;
        int x = 0, y = 0, width = 0, height = 0;  // on the page, from its top left corner
        Vec2 size;          // canvas units of the whole picture, with the clear margin that was cut off
        Engine::Rect part;  // where the rectangle of the page lies in it, from its lower left corner
        Vec2 pivot;         // 0..1 of size
        Border border;
    };

    std::vector<Page> pages;
    std::vector<Sprite> sprites;  // sorted by name
    std::shared_ptr<const void> owner;  // of pixels and names

    static constexpr std::string_view Ending = ".spriteatlas";
    static AtlasFile Read(const AssetBytes& source);  // throws with the reason
    std::vector<std::byte> Write() const;
};

}  // namespace Engine

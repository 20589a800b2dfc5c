#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/resource/PackFile.h"

// An atlas as it lies in a pack: its sprites, and pages of pixels that are
// unpacked only when asked for. Plain data; the renderer turns it into textures.
// One canvas unit is one pixel unless the picture asked for fewer. A picture
// that repeats is an atlas of one sprite that fills its only page.
namespace Engine {

struct AtlasFile {
    struct Page {
        int width = 0, height = 0;
    };
    struct Border {
        float left = 0, bottom = 0, right = 0, top = 0;  // canvas units that never stretch
    };
    struct Sprite {
        std::string name;
        int page = 0;
        int x = 0, y = 0, width = 0, height = 0;  // on the page, from its top left corner
        Vec2 size;                                // canvas units of the whole picture, with the clear margin that was cut off
        Engine::Rect part;                        // where the rectangle of the page lies in it, from its lower left corner
        Vec2 pivot{0.5f, 0.5f};                   // 0..1 of size
        Border border;
    };

    std::vector<Page> pages;
    std::vector<Sprite> sprites;  // sorted by name

    // It asked for clearly fewer pixels than it has canvas units.
    static bool IsSoft(int width, const Engine::Rect& part) { return static_cast<float>(width) < 0.9f * part.width; }

    static constexpr std::string_view Ending = ".spriteatlas";
    static AtlasFile Read(const AssetBytes& source);  // throws with the reason
    std::vector<std::byte> Write() const;

    // 4 bytes a pixel, red first, multiplied by alpha; rows from the top. Throws with the reason.
    AssetBytes Pixels(std::size_t page) const;
    static std::string PagePath(std::string_view atlasPath, std::size_t page);  // where the pack keeps them

private:
    std::string path_;
    std::shared_ptr<const PackFile> pack_;
};

}  // namespace Engine

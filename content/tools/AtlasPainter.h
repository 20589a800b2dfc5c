/*
 * Turns the pages of a packed atlas into cairo surfaces and paints single sprites from them at a
 * chosen place and scale. AtlasPainter does the slow part once: its constructor opens the package
 * and converts each page, after which Find gives a sprite and Draw puts it onto a cairo context.
 * Sheet owns such a context and converts to it implicitly, so it can be handed straight to Draw;
 * Save then writes what was painted.
 */
#pragma once

#include <cairo.h>

#include <algorithm>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Texture.h"
#include "engine/files/Files.h"
#include "engine/resource/AtlasFile.h"

// Draws sprites of a packed atlas onto a picture, for the tools that make sheets.
struct CairoFree {
    void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
    void operator()(cairo_t* painter) const { cairo_destroy(painter); }
};
using Surface = std::unique_ptr<cairo_surface_t, CairoFree>;
using Painter = std::unique_ptr<cairo_t, CairoFree>;

// Copies the pixels, so the surface does not need the page's bytes afterwards. ARGB32 rows have no
// padding, which is why one running index can cover the whole picture.
inline Surface ToSurface(const Engine::Pixels& pixels) {
    Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, pixels.width, pixels.height));
    const auto* from = reinterpret_cast<const unsigned char*>(pixels.bytes.data());
    auto* to = reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(surface.get()));
    for (int i = 0; i < pixels.width * pixels.height; ++i, from += 4) {
        // The bytes come as red, green, blue, alpha, while cairo wants one native word with alpha
        // on top: 255, 128, 0, 255 becomes 0xFFFF8000.
        to[i] = static_cast<std::uint32_t>(from[3] << 24 | from[0] << 16 | from[1] << 8 | from[2]);
    }
    // Cairo has to be told that its memory was written directly, or it may go on with what it knew
    // before.
    cairo_surface_mark_dirty(surface.get());
    return surface;
}

class AtlasPainter {
public:
    using Sprite = Engine::AtlasFile::Sprite;

    explicit AtlasPainter(const std::string& name) {
        auto pack = Engine::PackFile::Open(Engine::Files::InPackage("BuiltIn.pack"));
        std::string path = "Atlas/" + name + std::string(Engine::AtlasFile::Ending);
        if (!pack->Has(path)) throw std::runtime_error("there is no atlas of this name");
        atlas_ = Engine::AtlasFile::Read(pack->Read(path));
        for (std::size_t i = 0; i < atlas_.pages.size(); ++i) {
            auto [width, height] = atlas_.pages[i];
            auto page = atlas_.Pixels(i);
            pages_.push_back(ToSurface({width, height, page.bytes, page.owner}));
        }
    }

    std::size_t PageCount() const { return pages_.size(); }
    const std::vector<Sprite>& Sprites() const { return atlas_.sprites; }
    // Gives null for an unknown name. The pointer leads into this painter's own atlas, so it must
    // not outlive the painter.
    const Sprite* Find(std::string_view name) const {
        auto found = std::ranges::find(atlas_.sprites, name, &Sprite::name);
        return found == atlas_.sprites.end() ? nullptr : &*found;
    }
    // With its upper left corner there.
    void Draw(cairo_t* painter, const Sprite& sprite, double x, double y, double scale) const {
        // A part 80 wide that is stored in 40 page pixels gives 2, and 1 at a scale of 0.5. The
        // lower bound of 1 keeps a sprite without width from dividing by zero.
        double pixel = sprite.part.width / std::max(sprite.width, 1) * scale;  // size of a page pixel
        cairo_save(painter);
        // The part is measured from the bottom of the sprite, but cairo counts downwards: with a
        // size of 100, a part at 10 and 60 high begins 30 below the top.
        cairo_translate(painter, x + sprite.part.x * scale, y + (sprite.size.y - sprite.part.y - sprite.part.height) * scale);
        cairo_scale(painter, pixel, pixel);
        cairo_rectangle(painter, 0, 0, sprite.width, sprite.height);
        // The source is the whole page, shifted until the sprite's corner lies at the origin.
        // Without the clip its neighbours on the page would be painted too.
        cairo_clip(painter);
        cairo_set_source_surface(painter, pages_[static_cast<std::size_t>(sprite.page)].get(), -sprite.x, -sprite.y);
        cairo_pattern_set_filter(cairo_get_source(painter), CAIRO_FILTER_GOOD);
        cairo_paint(painter);
        cairo_restore(painter);
    }

private:
    Engine::AtlasFile atlas_;
    std::vector<Surface> pages_;
};

// A picture with the sky of the game behind it.
class Sheet {
public:
    Sheet(double width, double height)
        : surface_(cairo_image_surface_create(CAIRO_FORMAT_RGB24, static_cast<int>(width), static_cast<int>(height))),
          painter_(cairo_create(surface_.get())) {
        cairo_pattern_t* dusk = cairo_pattern_create_linear(0, 0, 0, height);
        cairo_pattern_add_color_stop_rgb(dusk, 0, 0.29, 0.25, 0.66);
        cairo_pattern_add_color_stop_rgb(dusk, 0.5, 0.60, 0.44, 0.88);
        cairo_pattern_add_color_stop_rgb(dusk, 1, 0.97, 0.70, 0.75);
        cairo_set_source(painter_.get(), dusk);
        cairo_paint(painter_.get());
        cairo_pattern_destroy(dusk);
        cairo_select_font_face(painter_.get(), "Quicksand", CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_BOLD);
        cairo_set_font_size(painter_.get(), 13);
    }
    operator cairo_t*() const { return painter_.get(); }
    void Write(double x, double y, const std::string& text) const {
        cairo_set_source_rgb(painter_.get(), 1, 1, 1);
        cairo_move_to(painter_.get(), x, y);
        cairo_show_text(painter_.get(), text.c_str());
    }
    void Save(const char* file) const {
        if (cairo_surface_write_to_png(surface_.get(), file) != CAIRO_STATUS_SUCCESS)
            throw std::runtime_error("cannot be written");
    }

private:
    // Has to stand before the painter: members are initialized in this order, and the painter is
    // created from the surface.
    Surface surface_;
    Painter painter_;
};

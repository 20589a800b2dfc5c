#include <cairo.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <memory>
#include <vector>

#include "engine/resource/AtlasFile.h"
#include "content/PackageFolder.h"

// Draws every sprite of an atlas with its name, so that a family can be looked at together.
namespace {

using Engine::AtlasFile;

constexpr double SheetWidth = 1600;
constexpr double Gap = 24;
constexpr double LabelHeight = 22;

struct Free {
    void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
    void operator()(cairo_t* painter) const { cairo_destroy(painter); }
};
using Surface = std::unique_ptr<cairo_surface_t, Free>;
using Painter = std::unique_ptr<cairo_t, Free>;

AtlasFile Open(const std::string& name, std::shared_ptr<const Engine::PackFile>& pack) {
    std::string package = PackageFolder;
    pack = Engine::PackFile::Open(package + "/BuiltIn.pack");
    std::string path = "Atlas/" + name + std::string(AtlasFile::Ending);
    if (!pack->Has(path)) throw std::runtime_error("there is no atlas of this name");
    return AtlasFile::Read(pack->Read(path));
}

Surface PageSurface(const AtlasFile& atlas, std::size_t index) {
    auto [width, height] = atlas.pages[index];
    Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height));
    auto pixels = atlas.Pixels(index);
    const auto* from = reinterpret_cast<const unsigned char*>(pixels.bytes.data());
    auto* to = reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(surface.get()));
    for (int i = 0; i < width * height; ++i, from += 4) {
        to[i] = static_cast<std::uint32_t>(from[3] << 24 | from[0] << 16 | from[1] << 8 | from[2]);
    }
    cairo_surface_mark_dirty(surface.get());
    return surface;
}

struct Cell {
    const AtlasFile::Sprite* sprite;
    double x, y;
};

// Left to right in rows; a name that is wider than its sprite takes the room it needs.
double Arrange(const AtlasFile& atlas, double scale, std::vector<Cell>& cells) {
    double x = Gap, y = Gap, rowHeight = 0;
    for (const auto& sprite : atlas.sprites) {
        double width = std::max(sprite.size.x * scale, 7.0 * static_cast<double>(sprite.name.size()));
        if (x > Gap && x + width + Gap > SheetWidth) {
            x = Gap;
            y += rowHeight + LabelHeight + Gap;
            rowHeight = 0;
        }
        cells.push_back({&sprite, x, y});
        x += width + Gap;
        rowHeight = std::max(rowHeight, sprite.size.y * scale);
    }
    return y + rowHeight + LabelHeight + Gap;
}

void DrawDusk(cairo_t* painter, double height) {
    cairo_pattern_t* dusk = cairo_pattern_create_linear(0, 0, 0, height);
    cairo_pattern_add_color_stop_rgb(dusk, 0, 0.29, 0.25, 0.66);
    cairo_pattern_add_color_stop_rgb(dusk, 0.5, 0.60, 0.44, 0.88);
    cairo_pattern_add_color_stop_rgb(dusk, 1, 0.97, 0.70, 0.75);
    cairo_set_source(painter, dusk);
    cairo_paint(painter);
    cairo_pattern_destroy(dusk);
}

void DrawCell(cairo_t* painter, const Cell& cell, cairo_surface_t* page, double scale) {
    const AtlasFile::Sprite& sprite = *cell.sprite;
    double pixel = sprite.part.width / std::max(sprite.width, 1) * scale;  // size of a page pixel on the sheet
    cairo_save(painter);
    cairo_translate(painter, cell.x + sprite.part.x * scale, cell.y + (sprite.size.y - sprite.part.y - sprite.part.height) * scale);
    cairo_scale(painter, pixel, pixel);
    cairo_rectangle(painter, 0, 0, sprite.width, sprite.height);
    cairo_clip(painter);
    cairo_set_source_surface(painter, page, -sprite.x, -sprite.y);
    cairo_pattern_set_filter(cairo_get_source(painter), CAIRO_FILTER_GOOD);
    cairo_paint(painter);
    cairo_restore(painter);

    cairo_set_source_rgb(painter, 1, 1, 1);
    cairo_move_to(painter, cell.x, cell.y + sprite.size.y * scale + 15);
    cairo_show_text(painter, sprite.name.c_str());
}

void DrawSheet(const std::string& name, const char* file, double scale) {
    std::shared_ptr<const Engine::PackFile> pack;
    AtlasFile atlas = Open(name, pack);
    std::vector<Surface> pages;
    for (std::size_t i = 0; i < atlas.pages.size(); ++i) pages.push_back(PageSurface(atlas, i));

    std::vector<Cell> cells;
    double height = Arrange(atlas, scale, cells);
    Surface sheet(cairo_image_surface_create(CAIRO_FORMAT_RGB24, static_cast<int>(SheetWidth), static_cast<int>(height)));
    Painter painter(cairo_create(sheet.get()));
    DrawDusk(painter.get(), height);
    cairo_select_font_face(painter.get(), "Quicksand", CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_BOLD);
    cairo_set_font_size(painter.get(), 13);
    for (const Cell& cell : cells) DrawCell(painter.get(), cell, pages[static_cast<std::size_t>(cell.sprite->page)].get(), scale);
    if (cairo_surface_write_to_png(sheet.get(), file) != CAIRO_STATUS_SUCCESS) throw std::runtime_error("cannot be written");
    std::printf("%s: %zu sprites on %zu pages\n", file, atlas.sprites.size(), pages.size());
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 3 || count > 4) {
        std::fprintf(stderr, "usage: content/sheet ATLAS FILE.png [SCALE]\n");
        return 2;
    }
    try {
        DrawSheet(arguments[1], arguments[2], count == 4 ? std::atof(arguments[3]) : 1);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", arguments[1], error.what());
        return 1;
    }
}

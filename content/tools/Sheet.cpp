#include <cstdio>
#include <cstdlib>

#include "content/tools/AtlasPainter.h"

// Draws every sprite of an atlas with its name, so that a family can be looked at together.
namespace {

constexpr double SheetWidth = 1600;
constexpr double Gap = 24;
constexpr double LabelHeight = 22;

struct Cell {
    const AtlasPainter::Sprite* sprite;
    double x, y;
};

// Left to right in rows; a name that is wider than its sprite takes the room it needs.
double Arrange(const AtlasPainter& atlas, double scale, std::vector<Cell>& cells) {
    double x = Gap, y = Gap, rowHeight = 0;
    for (const auto& sprite : atlas.Sprites()) {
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

void DrawSheet(const std::string& name, const char* file, double scale) {
    AtlasPainter atlas(name);
    std::vector<Cell> cells;
    double height = Arrange(atlas, scale, cells);
    Sheet sheet(SheetWidth, height);
    for (const Cell& cell : cells) {
        atlas.Draw(sheet, *cell.sprite, cell.x, cell.y, scale);
        sheet.Write(cell.x, cell.y + cell.sprite->size.y * scale + 15, cell.sprite->name);
    }
    sheet.Save(file);
    std::printf("%s: %zu sprites on %zu pages\n", file, atlas.Sprites().size(), atlas.PageCount());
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

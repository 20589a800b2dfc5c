/*
 * Reads the levels of one kind, keeps those whose numbers were chosen and paints them in lines
 * onto a single PNG sheet. Arrange runs twice over the same list: first with a callback that does
 * nothing, to learn how high the Sheet must be created, then with the BoardPainter, which so gets
 * the very same places. A board is painted cell by cell, first the element and then, smaller and
 * on top, what the cell carries.
 */
#include <bit>
#include <cstdio>
#include <functional>

#include "content/compiler/Workshop.h"
#include "content/compiler/level/LevelText.h"
#include "content/tools/AtlasPainter.h"
#include "content/tools/LevelChoice.h"
#include "engine/base/Enum.h"

// Draws whole levels side by side, so that one sees whether they look designed.
namespace {

using namespace Data::Play;
using Content::CellDesc;
using Content::ItemDesc;
using Content::Level;

constexpr double SheetWidth = 1800, Gap = 20, LabelHeight = 18;
// About 14.7 for a cell of 17, so that neighbouring rows reach into each other.
constexpr double CellSize = 17, RowHeight = CellSize * 0.866;
constexpr double CarriedSize = 0.65;  // of a cell

std::string Name(auto value) { return std::string(Engine::EnumName(value)); }

// A colour is a single bit, and its position picks the name: 4 has two zeros below it and gives
// "Blue". A value of zero counts 32 zeros, which the remainder brings back to the first name.
std::string ColorName(ItemColor color) {
    constexpr const char* Names[] = {"Red", "Yellow", "Blue", "Green", "Indigo", "Purple", "Pink", "Orange"};
    return Names[std::countr_zero(static_cast<unsigned>(color)) % std::size(Names)];
}

class BoardPainter {
public:
    void Draw(const Sheet& sheet, const Level& level, double left, double top) const {
        sheet.Write(left, top + 12,
                    std::to_string(level.number) + "  " + std::to_string(level.moves) +
                        (level.difficulty == "Easy" ? "" : "  " + level.difficulty));
        top += LabelHeight;
        // The widest row must be known before the first is drawn, since it decides which rows are
        // shifted.
        std::size_t width = 0;
        for (const auto& row : level.rows) width = std::max(width, row.size());
        for (const auto& row : level.rows) {
            // A row with fewer cells than the widest starts half a cell, 8.5, further right, so
            // its cells lie between those of its neighbours.
            double x = left + (row.size() < width ? CellSize / 2 : 0);
            for (const CellDesc& cell : row) {
                DrawCell(sheet, cell, x, top);
                x += CellSize;
            }
            top += RowHeight;
        }
    }

private:
    void DrawCell(const Sheet& sheet, const CellDesc& cell, double x, double y) const {
        // A cell without an item is left blank, whatever else it may carry.
        if (cell.element.Item == ItemType::None) return;
        DrawElement(sheet, cell.element, x, y);
        // Takes the middle 0.65 of the cell, about 11 of 17, with a margin of about 3 on each
        // side, so the element stays visible around it. A buff, an obstacle and a monster share
        // this place, and the later one covers the earlier.
        auto carried = [&](std::string name) {
            Put(sheet, hints_, "Hint" + name, x + CellSize * (1 - CarriedSize) / 2, y + CellSize * (1 - CarriedSize) / 2,
                CellSize * CarriedSize);
        };
        // Both rotations share one picture, and ElfBomb has a picture name of its own; other buffs
        // are found by the name of their enum value.
        if (cell.buff.Buff != BuffType::None)
            carried(cell.buff.Buff == BuffType::ElfBomb ? "ElfBombBuff"
                    : IsRotate(cell.buff.Buff)          ? "Rotate"
                                                        : Name(cell.buff.Buff));
        if (cell.obstacle.Obstacle != ObstacleType::None) carried(Name(cell.obstacle.Obstacle));
        if (cell.monster.Monster != MonsterType::None) carried(Name(cell.monster.Monster));
    }
    static bool IsRotate(BuffType buff) { return buff == BuffType::LeftRotate || buff == BuffType::RightRotate; }

    void DrawElement(const Sheet& sheet, const ItemDesc& element, double x, double y) const {
        switch (element.Element) {
            case ElementType::Color: return Put(sheet, bubbles_, "Element" + ColorName(element.Color), x, y, CellSize);
            // Doubles are named by the number of the colour, not by its word: the value 4 gives
            // "ElementDouble4".
            case ElementType::Double:
                return Put(sheet, bubbles_, "ElementDouble" + std::to_string(static_cast<int>(element.Color)), x, y, CellSize);
            case ElementType::RandomColor: return Put(sheet, hints_, "HintRandom", x, y, CellSize);
            case ElementType::Puzzle: return Put(sheet, bubbles_, "PieceJigsaw", x, y, CellSize);
            case ElementType::Board1:
            case ElementType::Board2: return Put(sheet, hints_, "HintBoard", x, y, CellSize);
            default: return Put(sheet, hints_, "Hint" + Name(element.Element), x, y, CellSize);
        }
    }

    static void Put(const Sheet& sheet, const AtlasPainter& atlas, const std::string& name, double x, double y, double size) {
        const auto* sprite = atlas.Find(name);
        // A missing picture becomes a question mark in its cell, so the rest of the sheet is still
        // drawn.
        if (!sprite) return sheet.Write(x, y + 12, "?");
        // Fits the longer side and centres the shorter: a sprite of 100 by 50 in a cell of 17 is
        // scaled by 0.17, becomes 8.5 high and starts 4.25 below the top.
        double scale = size / std::max(sprite->size.x, sprite->size.y);
        atlas.Draw(sheet, *sprite, x + (size - sprite->size.x * scale) / 2, y + (size - sprite->size.y * scale) / 2, scale);
    }

    AtlasPainter bubbles_{"Play"}, hints_{"RararaHints"};
};

// The legend is read first because ReadLevels needs it for each file. The result can be empty,
// which main reports as an error.
std::vector<Level> Choose(Content::Workshop& workshop, const std::string& kind, LevelChoice choice) {
    Content::Legend legend;
    ReadLegend(legend, "levels/legend.txt", workshop.Read("levels/legend.txt"));
    std::vector<Level> levels;
    for (const auto& file : workshop.Files("levels/" + kind, ".txt")) {
        for (Level& level : ReadLevels(legend, file, workshop.Read(file))) {
            if (choice.Has(level.number)) levels.push_back(std::move(level));
        }
    }
    return levels;
}

// Left to right; called once to learn the height and once to draw.
double Arrange(const std::vector<Level>& levels, const std::function<void(const Level&, double, double)>& draw) {
    double x = Gap, y = Gap, height = 0;
    for (const Level& level : levels) {
        // The first two rows stand for the whole board, as wide and narrow rows take turns. A
        // level therefore needs at least two rows.
        double width = CellSize * static_cast<double>(std::max(level.rows[0].size(), level.rows[1].size()));
        // A board of eleven cells is 187 wide and takes 207 with its gap, so eight fit into a line
        // of 1800 and the ninth begins the next.
        if (x + width + Gap > SheetWidth) {
            x = Gap;
            y += height + Gap;
            height = 0;
        }
        draw(level, x, y);
        x += width + Gap;
        // The tallest board so far in this line; the next line begins below it.
        height = std::max(height, LabelHeight + RowHeight * static_cast<double>(level.rows.size()));
    }
    return y + height + Gap;
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 3) {
        std::fprintf(stderr, "usage: content/boards FILE.png [KIND [FIRST[-LAST]]]\n");
        return 2;
    }
    try {
        Content::Workshop workshop(arguments[1], {});
        std::vector<Level> levels =
            Choose(workshop, count > 3 ? arguments[3] : "main", count > 4 ? LevelChoice::Read(arguments[4]) : LevelChoice{});
        if (levels.empty()) throw std::runtime_error("there is no such level");
        Sheet sheet(SheetWidth, Arrange(levels, [](const Level&, double, double) {}));
        BoardPainter painter;
        Arrange(levels, [&](const Level& level, double x, double y) { painter.Draw(sheet, level, x, y); });
        sheet.Save(arguments[2]);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}

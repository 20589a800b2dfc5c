/*
 * Writes all levels into one binary file: a short directory, a table of the different items, a
 * list of where each level starts, and the level records. Cells hold one-byte numbers of rows in
 * the item table instead of the items themselves. The table is shared by all levels and grows
 * while their records are written, so the records are made first in a buffer of their own. A
 * LevelWriter checks the shape of its board in the constructor, and only then can Write produce
 * the record.
 */
#include "content/compiler/level/LevelFile.h"

#include <algorithm>
#include <array>

#include "content/compiler/Problem.h"
#include "engine/resource/ByteStream.h"

namespace Content {
namespace {

using namespace Data::Play;

constexpr int Nothing = 255;
// With 255 rows at most, the numbers run from 0 to 254 and never meet Nothing, which marks an
// empty place.
constexpr std::size_t MostItems = 255;
constexpr std::size_t ColorSlots = 4;  // that two-colour bubbles can name
constexpr std::size_t FewestRows = 5;  // the game builds boards five rows at a time
constexpr std::int32_t ItemSection = 1, LevelSection = 2;

// Numbers everything that stands in any cell. The first row means nothing, because maps use 0 for that.
class ItemTable {
public:
    int IndexOf(const ItemDesc& item) {
        if (item.Item == ItemType::None) return Nothing;
        std::array<int, 9> row = {Number(item.Item),     Number(item.Element), Number(item.Color),
                                  Number(item.Sub),      Number(item.Buff),    Number(item.Monster),
                                  Number(item.Obstacle), Number(item.Tag),     item.HP};
        // Equal items share a row. As row 0 is taken from the start, the first real item gets 1,
        // the next different one 2, and the first one again 1.
        auto found = std::ranges::find(rows_, row);
        if (found == rows_.end()) found = rows_.insert(found, row);
        return static_cast<int>(found - rows_.begin());
    }

    void Write(Engine::ByteWriter& out) const {
        // Known only when all records are written. Numbers past the limit no longer fit their byte
        // in the records, so the error has to stop the whole file.
        if (rows_.size() > MostItems) {
            throw std::runtime_error(fmt::format("the levels use {} different things, {} are possible", rows_.size(), MostItems));
        }
        out.Write<std::uint8_t>(static_cast<std::uint8_t>(rows_.size()));
        for (const auto& row : rows_) {
            for (int value : row) out.Write<std::uint8_t>(static_cast<std::uint8_t>(value));
        }
    }

private:
    template <class E>
    static int Number(E value) {
        return static_cast<int>(value);
    }
    std::vector<std::array<int, 9>> rows_ = {{}};
};

// The colours that the level's two-colour bubbles name by their place.
std::vector<ItemColor> ColorSlotsOf(const Level& level) {
    std::vector<ItemColor> slots;
    auto add = [&](const CellDesc& cell) {
        // One byte holds the eight colour bits, from 1 to 128.
        for (int bit = 0; bit < 8; ++bit) {
            auto color = static_cast<ItemColor>(1 << bit);
            if ((cell.element.Color & color) != ItemColor::None && std::ranges::find(slots, color) == slots.end())
                slots.push_back(color);
        }
    };
    // Two-colour bubbles come first, because all of their colours need a slot; the other cells
    // only fill what is left. Doubles of 1 and 4, then of 4 and 8, give the slots 1, 4, 8, and the
    // next new colour of another cell takes the fourth.
    for (bool isDouble : {true, false}) {
        for (const auto& row : level.rows) {
            for (const CellDesc& cell : row) {
                if ((cell.element.Element == ElementType::Double) == isDouble) add(cell);
            }
        }
        if (isDouble && slots.size() > ColorSlots)
            throw Problem(level.file, level.line, "two-colour bubbles use more than four colours");
    }
    // Cuts off only colours of the second round, since those of the Doubles come first and are
    // four at most. Fewer than four are not filled up.
    slots.resize(std::min(slots.size(), ColorSlots));
    return slots;
}

ItemDesc WithSlots(ItemDesc item, const std::vector<ItemColor>& slots) {
    if (item.Element != ElementType::Double) return item;
    int places = 0;
    for (std::size_t slot = 0; slot < slots.size(); ++slot) {
        if ((item.Color & slots[slot]) != ItemColor::None) places |= 1 << slot;
    }
    // From here on the bits name slots and no longer colours: with the slots 1, 4, 8, a Double of
    // 4 and 8 uses the second and third and becomes 2 + 4 = 6. Doubles of different levels can so
    // share one row of the item table.
    item.Color = static_cast<ItemColor>(places);
    return item;
}

class LevelWriter {
public:
    LevelWriter(ItemTable& items, const NumberedLevel& numbered) : items_(items), id_(numbered.id), level_(*numbered.level) {
        // The order counts: CheckSize makes sure that there are rows, which UsualWidth needs to
        // find a largest one, and CheckRows compares with the width found.
        CheckSize();
        width_ = UsualWidth();
        CheckRows();
        // The last row of the drawing is the lowest on the board, and the game's rows are counted
        // from there.
        startsLarge_ = level_.rows.back().size() == width_;
    }

    void Write(Engine::ByteWriter& out) {
        // The slots written here and the Doubles written further down have to come from the same
        // list, or their bits would point to other colours.
        std::vector<ItemColor> slots = ColorSlotsOf(level_);
        for (int value : {id_, static_cast<int>(level_.rows.size()), static_cast<int>(width_), level_.moves})
            out.Write<std::int32_t>(value);
        out.Write<std::uint8_t>(startsLarge_);
        out.Write<std::int32_t>(0);  // ExpTag
        WriteByte(out, slots.size());
        for (ItemColor color : slots) WriteByte(out, static_cast<std::size_t>(color));
        WriteByte(out, 0);  // Target
        WriteByte(out, level_.bullets.size());
        for (const CellDesc& bullet : level_.bullets) WriteItem(out, bullet.element);

        std::size_t cells = 0;
        for (const auto& row : level_.rows) cells += row.size();
        out.Write<std::int32_t>(static_cast<std::int32_t>(cells));
        // From the lowest row up, the reverse of the drawing. WriteMap goes the same way.
        for (auto row = level_.rows.rbegin(); row != level_.rows.rend(); ++row) {
            for (const CellDesc& cell : *row) WriteItem(out, WithSlots(cell.element, slots));
        }
        // The maps carry no mark of their kind, so their order is part of the format.
        for (auto part : {&CellDesc::buff, &CellDesc::obstacle, &CellDesc::monster, &CellDesc::tag}) WriteMap(out, part);
    }

private:
    using Row = std::vector<CellDesc>;

    void CheckSize() const {
        if (level_.rows.size() < FewestRows)
            throw Problem(level_.file, level_.line, fmt::format("a board has {} rows or more", FewestRows));
        std::size_t widest = std::ranges::max(level_.rows, {}, &Row::size).size();
        // Row numbers and row lengths are written as single bytes. Even when counting starts at 1,
        // the top one of 250 rows still fits.
        if (level_.rows.size() > 250 || widest > 250) throw Problem(level_.file, level_.line, "the board is too large");
    }

    // Full rows and rows with one cell fewer take turns. The width is the one that suits most rows, so that a row
    // of another size is seen to be the wrong one.
    std::size_t UsualWidth() const {
        auto suited = [&](const Row& widest) {
            return std::ranges::count_if(level_.rows, [&](const Row& row) { return Suits(row, widest.size()); });
        };
        // For rows of 11, 10, 11, 10 and 9 cells, the width 11 suits four rows, 10 suits three and
        // 9 one. So 11 wins and CheckRows blames the last row.
        return std::ranges::max(level_.rows, {}, suited).size();
    }
    static bool Suits(const Row& row, std::size_t width) { return row.size() == width || row.size() + 1 == width; }

    // Of two rows that are equally long the lower one is wrong, but for the very first.
    void CheckRows() const {
        auto takesTurns = [&](std::size_t row) { return level_.rows[row].size() != level_.rows[row + 1].size(); };
        for (std::size_t i = 0; i < level_.rows.size(); ++i) {
            // The first row is wrong only if it is as long as the second while the second and
            // third take turns: in 11, 11, 10, 11, 10 the first is blamed, in 11, 11, 11, 10, 11
            // the second. Looking at the third row is possible because CheckSize asks for at least
            // five.
            bool isFine = i > 0 ? takesTurns(i - 1) : takesTurns(0) || !takesTurns(1);
            if (isFine && Suits(level_.rows[i], width_)) continue;
            throw Problem(level_.file, level_.rowLines[i],
                          fmt::format("row {} of the board has {} cells: rows of {} and {} take turns", i + 1,
                                      level_.rows[i].size(), width_, width_ - 1));
        }
    }

    // clang-format off
    static void WriteByte(Engine::ByteWriter& out, std::size_t value) { out.Write<std::uint8_t>(static_cast<std::uint8_t>(value)); }
    void WriteItem(Engine::ByteWriter& out, const ItemDesc& item) { WriteByte(out, static_cast<std::size_t>(items_.IndexOf(item))); }
    // clang-format on

    // Only rows that have something of this kind.
    void WriteMap(Engine::ByteWriter& out, ItemDesc CellDesc::*part) {
        std::size_t count = 0;
        // Collected separately, because the number of rows stands in front of them and is known
        // only at the end.
        Engine::ByteWriter entries;
        // Full rows get even numbers and short rows odd ones. If the lowest row is a short one, it
        // is number 1 and the full row above it 2.
        std::size_t boardRow = startsLarge_ ? 0 : 1;
        for (auto row = level_.rows.rbegin(); row != level_.rows.rend(); ++row, ++boardRow) {
            // The loop still raises boardRow for a row that is left out, so the rows above keep
            // their true numbers.
            if (std::ranges::none_of(*row, [&](const CellDesc& cell) { return (cell.*part).Item != ItemType::None; })) continue;
            ++count;
            WriteByte(entries, boardRow);
            WriteByte(entries, row->size());
            // Every cell of the row gets a byte, and those without this part get Nothing, so a
            // place in the entry is the place in the row.
            for (const CellDesc& cell : *row) WriteItem(entries, cell.*part);
        }
        out.Write<std::int16_t>(static_cast<std::int16_t>(count));
        out.Put(entries.Bytes());
    }

    ItemTable& items_;
    int id_;
    const Level& level_;
    std::size_t width_ = 0;
    bool startsLarge_ = true;
};

}  // namespace

Bytes WriteLevelFile(const std::vector<NumberedLevel>& levels) {
    // Records first, because they fill the item table.
    ItemTable items;
    Engine::ByteWriter records;
    std::vector<std::size_t> offsets;
    for (const NumberedLevel& level : levels) {
        // Counted from the start of the records for now; recordOffset is added once the sizes of
        // the sections before them are known.
        offsets.push_back(records.Bytes().size());
        LevelWriter(items, level).Write(records);
    }

    Engine::ByteWriter itemSection, file;
    items.Write(itemSection);
    // Four numbers of four bytes make the directory, so the items start at 16. If they take 28
    // bytes, the level list starts at 44; for two levels it holds a count and two pairs, 20 bytes,
    // and the records start at 64.
    std::size_t itemOffset = 4 * sizeof(std::int32_t);
    std::size_t levelOffset = itemOffset + itemSection.Bytes().size();
    std::size_t recordOffset = levelOffset + sizeof(std::int32_t) * (1 + 2 * levels.size());
    auto number = [&](std::size_t value) { file.Write<std::int32_t>(static_cast<std::int32_t>(value)); };
    number(ItemSection);
    number(itemOffset);
    number(LevelSection);
    number(levelOffset);
    // The parts must follow in the order in which the offsets above were added up.
    file.Put(itemSection.Bytes());
    number(levels.size());
    for (std::size_t i = 0; i < levels.size(); ++i) {
        number(static_cast<std::size_t>(levels[i].id));
        number(recordOffset + offsets[i]);
    }
    file.Put(records.Bytes());
    return file.Release();
}

}  // namespace Content

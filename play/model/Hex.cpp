/*
 * Computes neighbours and ranges by adding steps to a cell, and translates between directions and
 * unit steps. HexDir and HexDirPreset::Directions share one order, so a direction serves as an
 * index; reordering either breaks the lookups and the turning tables at the end. None comes sixth,
 * counted from 0, just past each table, and so yields no step or None again.
 */
#include "play/model/Hex.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

namespace Utils {

namespace {

HexDir FromTable(const std::array<HexDir, 6>& table, HexDir dir) {
    auto index = static_cast<std::size_t>(dir);
    return index < table.size() ? table[index] : HexDir::None;
}

}  // namespace

// The constexpr constructor reaches this only for a bad sum; as it is not constexpr itself, a
// constant cell with such a sum does not compile.
void Hex::ThrowNotACell() { throw std::invalid_argument("x + y + z must be 0"); }

std::string Hex::ToString() const { return fmt::format("({0}_{1}_{2})", X, Y, Z); }

std::array<Hex, 6> Hex::GetNeighbor() const {
    std::array<Hex, 6> cells = HexDirPreset::Directions;
    for (Hex& cell : cells) cell = *this + cell;
    return cells;
}

std::array<Hex, 2> Hex::GetNeighborForDown() const { return {*this + HexDirPreset::DownLeft, *this + HexDirPreset::DownRight}; }

std::array<Hex, 4> Hex::GetNeighborForLeftRightAndDown() const {
    return {*this + HexDirPreset::Left, *this + HexDirPreset::Right, *this + HexDirPreset::DownLeft,
            *this + HexDirPreset::DownRight};
}

std::vector<Hex> Hex::GetRange(int range, bool hasMe, bool isEqual) const {
    std::vector<Hex> cells;
    cells.reserve(isEqual ? 6 * range + 1 : 3 * range * (range + 1) + 1);
    for (int x = -range; x <= range; ++x) {
        // These bounds also keep z = -x - y within range. For range 1, x = -1, 0 and 1 give 2, 3
        // and 2 cells: 7, as reserved.
        for (int y = std::max(-range, -x - range); y <= std::min(range, range - x); ++y) {
            Hex step(x, y, -x - y);
            // The centre has length 0, so isEqual drops it for a range above 0, even with hasMe.
            bool wanted = (hasMe || step != Hex()) && (!isEqual || step.GetLength() == range);
            if (wanted) cells.push_back(*this + step);
        }
    }
    return cells;
}

Hex Hex::GetDir(HexDir dir) {
    auto index = static_cast<std::size_t>(dir);
    return index < HexDirPreset::Directions.size() ? HexDirPreset::Directions[index] : Hex();
}

HexDir Hex::GetDir(Hex step) {
    auto found = std::find(HexDirPreset::Directions.begin(), HexDirPreset::Directions.end(), step);
    // An unknown step leaves found at the end, index 6, which is None.
    return static_cast<HexDir>(found - HexDirPreset::Directions.begin());
}

HexDir HexDirPreset::GetReflexHexByX(HexDir dir) {
    using enum HexDir;
    return FromTable({Right, LeftDown, RightDown, Left, RightUp, LeftUp}, dir);
}

HexDir HexDirPreset::GetReflexHexByY(HexDir dir) {
    using enum HexDir;
    return FromTable({Right, RightUp, LeftUp, Left, LeftDown, RightDown}, dir);
}

// Three places further round the six: LeftUp (1) gives RightDown (4).
HexDir HexDirPreset::GetOppositeDir(HexDir dir) {
    using enum HexDir;
    return FromTable({Right, RightDown, LeftDown, Left, LeftUp, RightUp}, dir);
}

}  // namespace Utils

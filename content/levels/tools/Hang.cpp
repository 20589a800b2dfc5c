/*
 * Places the cells of a drawn board on a grid of half cells and splits them into patches of one
 * colour that touch. For each patch of two or more it takes the patch away and counts what is
 * still connected to a cell that holds itself. The largest loss becomes cut, and the patches that
 * reach the top row are counted in top.
 */
#include "content/levels/tools/Hang.h"

#include <algorithm>
#include <map>
#include <set>
#include <utility>

#include "play/model/PlayTypes.h"

namespace {

using namespace Data::Play;
using Content::CellDesc;

// A row and, in half cells, a place in it.
using Place = std::pair<int, int>;
using Places = std::set<Place>;
using Board = std::map<Place, const CellDesc*>;

ItemColor ColorOf(const CellDesc& cell) {
    bool isFrozen = cell.obstacle.Obstacle == ObstacleType::Ice;
    return isFrozen || cell.element.Element != ElementType::Color ? ItemColor::None : cell.element.Color;
}

bool HoldsItself(const Place& place, const CellDesc& cell) {
    return place.first == 0 || cell.monster.Monster == MonsterType::Lock || cell.element.Element == ElementType::BigPot;
}

// All that can be reached from there by neighbours that belong.
Places Spread(const Board& board, Places reached, auto belongs) {
    std::vector<Place> next(reached.begin(), reached.end());
    while (!next.empty()) {
        auto [row, x] = next.back();
        next.pop_back();
        for (Place near :
             {Place{row, x - 2}, {row, x + 2}, {row - 1, x - 1}, {row - 1, x + 1}, {row + 1, x - 1}, {row + 1, x + 1}}) {
            // A place enters the queue only when it is new, so the search ends. The places it
            // starts from are not asked whether they belong.
            auto cell = board.find(near);
            if (cell != board.end() && belongs(near, *cell->second) && reached.insert(near).second) next.push_back(near);
        }
    }
    return reached;
}

std::size_t CountHeldWithout(const Board& board, const Places& gone) {
    Places holding;
    for (const auto& [place, cell] : board) {
        if (HoldsItself(place, *cell) && !gone.contains(place)) holding.insert(place);
    }
    return Spread(board, holding, [&](const Place& place, const CellDesc&) { return !gone.contains(place); }).size();
}

}  // namespace

Hang::Hang(const std::vector<std::vector<CellDesc>>& rows) {
    Board board;
    std::size_t width = 0;
    for (const auto& row : rows) width = std::max(width, row.size());
    for (int row = 0; row < static_cast<int>(rows.size()); ++row) {
        // A row shorter than the widest is shifted by half a cell: its cells lie at 1, 3, 5 and so
        // on, between those of its neighbours at 0, 2, 4.
        int x = rows[row].size() < width ? 1 : 0;
        for (const CellDesc& cell : rows[row]) {
            if (cell.element.Element != ElementType::None) board[{row, x}] = &cell;
            x += 2;
        }
    }

    Places seen;
    for (const auto& [place, cell] : board) {
        if (seen.contains(place)) continue;
        Places patch = {place};
        // A cell without a colour stays a patch of its own.
        if (ItemColor color = ColorOf(*cell); color != ItemColor::None)
            patch = Spread(board, patch, [&](const Place&, const CellDesc& near) { return ColorOf(near) == color; });
        seen.insert(patch.begin(), patch.end());
        // The board is sorted by row, so a patch that touches the top row is met there first and
        // counted once.
        if (place.first == 0) ++top;
        if (patch.size() < 2) continue;  // a shot pops three
        // The patch itself counts as lost. If 30 of 40 cells still hang, 25 per cent go; fractions
        // round up.
        cut = std::max(cut, static_cast<int>(100 - 100 * CountHeldWithout(board, patch) / board.size()));
    }
}

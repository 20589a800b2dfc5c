/*
 * Plans how loose elements come down: row by row from the lowest, each with a column picked by
 * chance near its own. It only works out the order, columns and delays; the elements themselves
 * are not changed.
 */
#include "play/shot/FallOrder.h"

#include <algorithm>
#include <map>

#include "engine/base/Random.h"
#include "play/view/PlayViewDefine.h"

namespace Logic::Play {

using namespace Data::Play::Grid;

namespace {

constexpr float RowDelay = 0.05f;
constexpr int MostColumns = 2;  // aside

}  // namespace

std::vector<Falling> OrderFall(const ElementList& fallen) {
    std::map<int, ElementList> rows;
    for (const ElementRef& element : fallen) rows[element->PosY].push_back(element);
    std::vector<Falling> order;
    for (auto& [z, row] : rows) {
        std::ranges::stable_sort(row, {}, [](const ElementRef& element) { return element->PosX; });
        // At a view speed of 1 the third row from the lowest lets go after 0.1 seconds.
        float delay = RowDelay / View::Play::PlayViewDefine::ViewSpeed * (z - rows.begin()->first);
        int column = -1, free = GridData::Instance()->XSpan + 1 - static_cast<int>(row.size());
        for (const ElementRef& element : row) {
            // The limit leaves room for the rest of the row: with an XSpan of 11 and three
            // elements it is 9, then 10, then 11.
            int from = std::max(column + 1, element->PosX - MostColumns), to = std::min(free++, element->PosX + MostColumns + 1);
            column = from < to ? Engine::RandomInt(from, to) : std::min(from, element->PosX + MostColumns);
            order.push_back({element, column, delay});
        }
    }
    return order;
}

}  // namespace Logic::Play

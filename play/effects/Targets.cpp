/*
 * Finds elements on the grid for the effects: by rows, by cells or by chance. Searches by rows run
 * upwards from Min and pass over rows that aren't there. A lookup by cell first turns the
 * coordinates into a key, and a null key means that the cell isn't in play. Nothing here changes
 * the grid.
 */
#include "play/effects/Targets.h"

#include <algorithm>

#include "core/random/RandomDefine.h"

namespace Logic::Play::PlayEffect {

using Data::Play::Grid::ElementGroupData;
using Data::Play::Grid::GridData;
using Data::Random::RandomDefine;
using Utils::Hex;

ElementList ElementsIn(Rows rows) {
    ElementList elements;
    for (int z = rows.Min; z <= rows.Max; ++z) {
        const auto* row = GridData::Instance()->GetElementsDict(z);
        if (!row) continue;
        for (const auto& [key, element] : *row) elements.push_back(element);
    }
    return elements;
}

ElementList MembersIn(const ElementGroupData& group, Rows rows) {
    ElementList members;
    for (int z = rows.Min; z <= rows.Max; ++z) {
        const auto* row = group.GetElements(z);
        if (!row) continue;
        for (const auto& [cell, element] : *row) members.push_back(element);
    }
    return members;
}

bool IsCell(Hex cell, bool ignoreDown) {
    return !GridData::IsCellKeyNull(GridData::Instance()->GetHexCellKeyAt(cell.X, cell.Y, cell.Z, ignoreDown));
}

ElementData* ElementIn(Hex cell, bool ignoreDown) {
    const GridData& grid = *GridData::Instance();
    return grid.GetCellElement(grid.GetHexCellKeyAt(cell.X, cell.Y, cell.Z, ignoreDown), true);
}

// Empty cells leave no gap, so positions in the result don't match those in cells. A cell given
// twice yields its element twice.
ElementList ElementsAt(std::span<const Hex> cells) {
    ElementList elements;
    for (Hex cell : cells) {
        if (ElementData* element = ElementIn(cell)) elements.push_back(element);
    }
    return elements;
}

ElementRef ChooseWorthwhile(const std::function<bool(const ElementData&)>& test) {
    const GridData& grid = *GridData::Instance();
    auto isWorthwhile = [&](const ElementRef& element) {
        if (!test(*element)) return false;
        // One fitting group is enough for an element of several colours; an element without groups
        // never passes.
        for (const auto& [color, id] : element->ElementGroupId) {
            const ElementGroupData* group = grid.GetCellGroup(id);
            if (group && (group->GetCount() > 2 || group->HasLock())) return true;
        }
        return false;
    };

    Rows rows = RowsInSight();
    ElementList all = grid.GetDestroyElements(rows.Min, rows.Max, true), best;
    std::copy_if(all.begin(), all.end(), std::back_inserter(best), isWorthwhile);
    // Ten candidates with two worthwhile ones leave a draw between those two; with none
    // worthwhile, between all ten.
    const ElementList& pool = best.empty() ? all : best;
    if (pool.empty()) return nullptr;
    return pool[RandomDefine::GetPlayRandom("RandomOneEffect", 0, static_cast<int>(pool.size()))];
}

}  // namespace Logic::Play::PlayEffect

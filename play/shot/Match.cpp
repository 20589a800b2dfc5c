#include "play/shot/Match.h"

#include <algorithm>

namespace Logic::Play {

using Data::Play::Grid::ElementGroupData;
using Data::Play::Grid::ElementList;
using Data::Play::Grid::GridData;

MatchRows::MatchRows() {
    const GridData& grid = *GridData::Instance();
    min = grid.MinLine;
    max = std::min(min + 2 * PlayDefine::MaxLineVisible - 1, grid.MaxLine);
}

std::vector<ElementList> FindMatches(const Data::Play::Element::ElementData& bullet) {
    MatchRows rows;
    std::vector<ElementList> matches;
    for (const auto& [color, id] : bullet.ElementGroupId) {
        const ElementGroupData* group = GridData::Instance()->GetCellGroup(id);
        if (!group) return {};
        if (group->GetCount(rows.min, rows.max, false) < LeastMatch) continue;
        ElementList& match = matches.emplace_back();
        for (int z = rows.min; z <= rows.max; ++z) {
            const auto* row = group->GetElements(z);
            if (!row) continue;
            for (const auto& [cell, element] : *row) match.push_back(element);
        }
    }
    return matches;
}

}  // namespace Logic::Play

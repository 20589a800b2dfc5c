/*
 * Keeps the membership of colour groups and answers questions about them and about clusters.
 * AddCell and RemoveCell update the rows, the total and the group id held by the element together.
 * Members are filed under HexPos, so an element has to be removed while HexPos still names the
 * cell it was added with. Reload empties the group but leaves the ids in its former members.
 */
#include "play/model/GroupData.h"

#include <algorithm>

namespace Data::Play::Grid {

using Element::ElementData;

void ElementGroupData::Reload(int id) {
    Id = id;
    for (int i = 0; i < rowCount_; ++i) rows_[i].Elements.Clear();
    rowCount_ = count_ = 0;
}

const CellElements* ElementGroupData::GetElements(int z) const {
    auto rows = GetElements();
    auto row = std::find_if(rows.begin(), rows.end(), [z](const Row& row) { return row.Z == z; });
    return row == rows.end() ? nullptr : &row->Elements;
}

void ElementGroupData::AddCell(ElementData& element) {
    element.ElementGroupId.Set(Type, Id);
    auto* row = const_cast<CellElements*>(GetElements(element.HexPos.Z));
    if (!row) {
        // Slots past rowCount_ are empty rows left over from Reload; they are used up before the
        // vector grows.
        if (rowCount_ == static_cast<int>(rows_.size())) rows_.emplace_back();
        rows_[rowCount_].Z = element.HexPos.Z;
        row = &rows_[rowCount_++].Elements;
    }
    // The id was written above even for a cell already filed, but that cell must not be counted
    // twice.
    if (row->Has(element.HexPos)) return;
    row->Set(element.HexPos, &element);
    ++count_;
}

void ElementGroupData::RemoveCell(ElementData& element) {
    auto* row = const_cast<CellElements*>(GetElements(element.HexPos.Z));
    // A row that becomes empty keeps its slot and Z, so a later AddCell in that row finds it
    // again.
    if (!row || !row->Remove(element.HexPos)) return;
    element.RemoveEliminateGroupId(Type);
    --count_;
}

int ElementGroupData::GetCount(int minZ, int maxZ, bool onlySingleColor) const {
    int count = 0;
    for (const Row& row : GetElements()) {
        if (row.Z < minZ || row.Z > maxZ) continue;
        if (!onlySingleColor) {
            count += row.Elements.Count();
            continue;
        }
        for (const auto& [cell, element] : row.Elements) count += !element->IsDoubleColor;
    }
    return count;
}

bool ElementGroupData::HasLock() const {
    for (const Row& row : GetElements()) {
        for (const auto& [cell, element] : row.Elements) {
            if (element->MonsterType == MonsterType::Lock) return true;
        }
    }
    return false;
}

bool LinkGroupData::HasFixedPoint() const {
    for (const auto& [cell, element] : GetElements()) {
        if (element->LinkSelf) return true;
    }
    return false;
}

}  // namespace Data::Play::Grid

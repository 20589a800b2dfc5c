#pragma once

#include <span>
#include <vector>

#include "core/pool/Pool.h"
#include "engine/base/OrderedMap.h"
#include "play/model/ElementData.h"

// The runs of neighbouring elements that the board keeps, so that no rule has to
// search for them: bubbles that share a colour, clusters of anything that hangs
// together, patches of slime. An element holds the ids of its groups; each
// colour has a group of its own, so a two-colour bubble is in two of them.
// GridData makes, joins and dissolves them.
namespace Data::Play::Grid {

using CellElements = Engine::OrderedMap<Utils::Hex, ::Pool::Ref<Element::ElementData>>;

// Bubbles of one colour, by row.
class ElementGroupData : public ::Pool::PoolInfo {
public:
    struct Row {
        int Z = 0;
        CellElements Elements;
    };

    int Id = -1;
    ItemColor Type = ItemColor::None;  // None for a rainbow or mirror bubble without a colour

    void Reload(int id);
    void AddCell(Element::ElementData& element);
    void RemoveCell(Element::ElementData& element);

    // Rows in the order in which they came; some may be empty.
    std::span<const Row> GetElements() const { return {rows_.data(), static_cast<std::size_t>(rowCount_)}; }
    const CellElements* GetElements(int z) const;  // none without such a row
    int GetCount() const { return count_; }
    int GetCount(int minZ, int maxZ, bool onlySingleColor) const;
    bool HasLock() const;  // a member carries a lock creature

private:
    std::vector<Row> rows_;  // beyond rowCount_: empty rows kept for reuse
    int rowCount_ = 0;
    int count_ = 0;
};

// Elements that hang together, whatever their kind; a member knows its group by one field.
template <int Element::ElementData::*MemberId>
class ConnectedGroup : public ::Pool::PoolInfo {
public:
    int Id = -1;

    void Reload(int id) {
        Id = id;
        elements_.Clear();
    }
    void AddCell(Element::ElementData& element) {
        element.*MemberId = Id;
        if (!elements_.Has(element.HexPos)) elements_.Set(element.HexPos, &element);
    }
    void RemoveCell(Element::ElementData& element) {
        if (elements_.Remove(element.HexPos)) element.*MemberId = -1;
    }
    const CellElements& GetElements() const { return elements_; }
    int GetCount() const { return elements_.Count(); }

private:
    CellElements elements_;
};

class LinkGroupData : public ConnectedGroup<&Element::ElementData::LinkGroupId> {
public:
    bool HasFixedPoint() const;  // otherwise it falls
};

class SlimeGroupData : public ConnectedGroup<&Element::ElementData::SlimeGroupId> {};

}  // namespace Data::Play::Grid

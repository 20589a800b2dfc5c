/*
 * Computes where the children of a node stand and how large the node must be to hold them. A group
 * registers itself with the rectangle of its node, and Rebuild tells that rectangle that its
 * content has changed. ContentSize and Arrange both start from ShownChildren and the same size
 * rules, so a change to one usually needs the other to follow. Arrange hands each child to Place,
 * which turns a corner inside the node into an anchored position.
 */
#include "engine/ui/LayoutGroup.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Node.h"
#include "engine/ui/UiRect.h"

namespace Engine {

void LayoutGroup::OnCreate() { GetNode().MakeRect().group_ = this; }

void LayoutGroup::OnEnable() { Rebuild(); }

// The rectangle holds a plain pointer to the group, which would dangle if it were left.
void LayoutGroup::OnDestroy() { GetNode().Rect()->group_ = nullptr; }

void LayoutGroup::Rebuild() { GetNode().Rect()->ContentChanged(); }

std::vector<UiRect*> LayoutGroup::ShownChildren() const {
    std::vector<UiRect*> shown;
    for (Node* child : GetNode().Children()) {
        if (child->IsActive() && child->Rect()) shown.push_back(child->Rect());
    }
    return shown;
}

void LayoutGroup::Place(UiRect& child, Vec2 corner, Vec2 size) const {
    child.SetSize(size);
    Rect own = GetNode().Rect()->LocalRect();
    Vec2 pivot = child.Pivot();
    // From the lower left corner to the pivot: with the node's edge at -100, a corner at 10, a
    // width of 40 and a pivot of 0.5, x is -70.
    Vec2 place{own.x + corner.x + size.x * pivot.x, own.y + corner.y + size.y * pivot.y};
    child.SetAnchoredPosition(place - child.AnchorPoint());
}

Vec2 LineGroup::WantedSize(const UiRect& child) const {
    Vec2 content = child.ContentSize();
    // Stretch counts as the content size here; Arrange replaces it once the share is known.
    return {ChildWidth == ChildSize::Keep ? child.Width() : content.x,
            ChildHeight == ChildSize::Keep ? child.Height() : content.y};
}

Vec2 LineGroup::ContentSize() const {
    float along = 0, across = 0;
    std::vector<UiRect*> children = ShownChildren();
    for (const UiRect* child : children) {
        Vec2 size = WantedSize(*child);
        along += isColumn_ ? size.y : size.x;
        across = std::max(across, isColumn_ ? size.x : size.y);
    }
    // The count is unsigned, so without the check an empty group would wrap around to a huge gap.
    if (!children.empty()) along += Spacing * (children.size() - 1);
    return (isColumn_ ? Vec2{across, along} : Vec2{along, across}) + Edges();
}

void LineGroup::Arrange() {
    std::vector<UiRect*> children = ShownChildren();
    if (children.empty()) return;

    Vec2 room = GetNode().Rect()->Size() - Edges();
    Vec2 share = room;
    // Along the line the gaps come off before dividing: 320 wide with 3 children and a spacing of
    // 10 gives (320 - 20) / 3 = 100 each. Across it, the share stays the whole room.
    float gaps = Spacing * (children.size() - 1);
    (isColumn_ ? share.y : share.x) = ((isColumn_ ? room.y : room.x) - gaps) / children.size();

    // Sizes are gathered first because the alignment needs the full length before the first child
    // can be placed.
    std::vector<Vec2> sizes;
    float length = gaps;
    for (const UiRect* child : children) {
        Vec2 size = WantedSize(*child);
        if (ChildWidth == ChildSize::Stretch) size.x = share.x;
        if (ChildHeight == ChildSize::Stretch) size.y = share.y;
        length += isColumn_ ? size.y : size.x;
        sizes.push_back(size);
    }

    // The column is walked from its top edge down, the row from its left edge on.
    float at = isColumn_ ? Bottom + (room.y - length) * Align.y + length : Left + (room.x - length) * Align.x;
    for (std::size_t i = 0; i < children.size(); ++i) {
        Vec2 size = sizes[i];
        if (isColumn_) {
            Place(*children[i], {Left + (room.x - size.x) * Align.x, at - size.y}, size);
            at -= size.y + Spacing;
        } else {
            Place(*children[i], {at, Bottom + (room.y - size.y) * Align.y}, size);
            at += size.x + Spacing;
        }
    }
}

int GridGroup::ColumnsFor(int count) const {
    if (Columns > 0) return Columns;
    // The last column has no gap after it, so one spacing is added to make every column a full
    // step. A width of 320 with cells of 100 and gaps of 10 gives 330 / 110 = 3; the small addend
    // keeps rounding from making that 2.
    float room = GetNode().Rect()->Width() - Left - Right + Spacing.x;
    float step = CellSize.x + Spacing.x;
    int fitting = step > 0 ? static_cast<int>(std::floor(room / step + 0.001f)) : count;
    // At least 1 even without children, since the result is used as a divisor.
    return std::clamp(fitting, 1, std::max(count, 1));
}

Vec2 GridGroup::SizeOf(int count) const {
    if (count == 0) return {};
    int columns = std::min(ColumnsFor(count), count);
    // Rounds up: 7 cells in 3 columns take 3 rows.
    int rows = (count + columns - 1) / columns;
    return {columns * (CellSize.x + Spacing.x) - Spacing.x, rows * (CellSize.y + Spacing.y) - Spacing.y};
}

Vec2 GridGroup::ContentSize() const { return SizeOf(static_cast<int>(ShownChildren().size())) + Edges(); }

void GridGroup::Arrange() {
    std::vector<UiRect*> children = ShownChildren();
    int count = static_cast<int>(children.size());
    int columns = ColumnsFor(count);
    Vec2 size = SizeOf(count);
    Vec2 room = GetNode().Rect()->Size() - Edges();
    float left = Left + (room.x - size.x) * Align.x;
    // The top edge of the whole block; rows are counted down from it.
    float top = Bottom + (room.y - size.y) * Align.y + size.y;
    for (int i = 0; i < count; ++i) {
        int column = i % columns, row = i / columns;
        Vec2 corner{left + column * (CellSize.x + Spacing.x), top - row * (CellSize.y + Spacing.y) - CellSize.y};
        Place(*children[i], corner, CellSize);
    }
}

}  // namespace Engine

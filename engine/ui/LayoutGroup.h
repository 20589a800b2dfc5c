#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

// Puts the children of its node into a column, a row or a grid, in sibling
// order, skipping hidden ones. It does so by itself, once, when a child comes,
// goes or changes its size, at the latest when a place is read. With a fitted
// rectangle (UiRect::SetFit) the node grows and shrinks with the children.
namespace Engine {

class UiRect;

enum class ChildSize {
    Keep,     // as it is
    Content,  // as large as its text, sprite or own children
    Stretch,  // all children share the room evenly
};

class LayoutGroup : public Component {
public:
    float Left = 0, Right = 0, Top = 0, Bottom = 0;  // free room inside the edges
    // Where the children stand in a larger rectangle: 0 left or bottom, 1 right or top.
    Vec2 Align{0, 1};

    // After changing the fields above.
    void Rebuild();

    // How large the node must be to hold its children.
    virtual Vec2 ContentSize() const = 0;

    template <class V>
    void Fields(V& v) {
        v("left", Left);
        v("right", Right);
        v("top", Top);
        v("bottom", Bottom);
        v("align", Align);
    }

protected:
    friend class UiRect;
    virtual void Arrange() = 0;

    std::vector<UiRect*> ShownChildren() const;
    Vec2 Edges() const { return {Left + Right, Top + Bottom}; }
    // Gives the child a size and puts its lower left corner at a place seen from the node's own.
    void Place(UiRect& child, Vec2 corner, Vec2 size) const;

    void OnCreate() override;
    void OnEnable() override;
    void OnDestroy() override;
};

class LineGroup : public LayoutGroup {
public:
    float Spacing = 0;
    ChildSize ChildWidth = ChildSize::Keep;
    ChildSize ChildHeight = ChildSize::Keep;

    Vec2 ContentSize() const override;

    template <class V>
    void Fields(V& v) {
        LayoutGroup::Fields(v);
        v("spacing", Spacing);
        v("childWidth", ChildWidth);
        v("childHeight", ChildHeight);
    }

protected:
    explicit LineGroup(bool isColumn) : isColumn_(isColumn) {}
    void Arrange() override;

private:
    Vec2 WantedSize(const UiRect& child) const;
    const bool isColumn_;
};

// From the top down.
class VerticalGroup : public LineGroup {
public:
    VerticalGroup() : LineGroup(true) {}
};

// From left to right.
class HorizontalGroup : public LineGroup {
public:
    HorizontalGroup() : LineGroup(false) {}
};

// Cells of one size, row by row from the top.
class GridGroup : public LayoutGroup {
public:
    Vec2 CellSize{100, 100};
    Vec2 Spacing;
    int Columns = 0;  // 0: as many as the width holds

    Vec2 ContentSize() const override;

    template <class V>
    void Fields(V& v) {
        LayoutGroup::Fields(v);
        v("cellSize", CellSize);
        v("spacing", Spacing);
        v("columns", Columns);
    }

protected:
    void Arrange() override;

private:
    int ColumnsFor(int count) const;
    Vec2 SizeOf(int count) const;
};

}  // namespace Engine

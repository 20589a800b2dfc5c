#pragma once

#include <array>

#include "engine/base/Math.h"

// The rectangle of a page node. It hangs on its parent's rectangle by two
// anchors (parts of the parent's size, 0 to 1), so it can keep a size of its
// own or stretch with the parent. All lengths are canvas units, y up, measured
// from the node's own origin, which is the pivot.
//
// What is read is always up to date: a change fits the children at once, and a
// layout that waits for its turn is done before any place or size is answered.
namespace Engine {

class Graphic;
class LayoutGroup;
class Node;
class PageMask;

class UiRect {
public:
    explicit UiRect(Node& node);
    ~UiRect();
    UiRect(const UiRect&) = delete;
    UiRect& operator=(const UiRect&) = delete;
    Node& GetNode() const { return node_; }

    Vec2 AnchorMin() const { return anchorMin_; }
    Vec2 AnchorMax() const { return anchorMax_; }
    Vec2 Pivot() const { return pivot_; }
    void SetAnchors(Vec2 min, Vec2 max);
    void SetAnchors(Vec2 both) { SetAnchors(both, both); }
    void SetPivot(Vec2 pivot);

    // The pivot's place as seen from the anchors.
    Vec2 AnchoredPosition() const;
    void SetAnchoredPosition(Vec2 position);
    // How much larger than the anchored part of the parent it is: with both anchors in one point, the size itself.
    Vec2 SizeDelta() const;
    void SetSizeDelta(Vec2 delta);
    // The corners as seen from their anchors; one stays when the other is set.
    Vec2 OffsetMin() const;
    Vec2 OffsetMax() const;
    void SetOffsetMin(Vec2 offset);
    void SetOffsetMax(Vec2 offset);

    Vec2 Size() const;
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    void SetSize(Vec2 size);                   // whatever the anchors are
    Rect LocalRect() const;                    // in its own space
    std::array<Vec3, 4> WorldCorners() const;  // lower left, upper left, upper right, lower right

    // As large as the children of its layout group, else as the text or sprite of its node.
    Vec2 ContentSize() const;
    // The size follows the content.
    void SetFit(bool width, bool height);

    // Does the waiting layouts now; also runs by itself whenever a place is read.
    static void Settle() {
        if (waiting_ > 0) SettleWaiting();
    }

    // The children, or what the node shows, want another place or size.
    void ContentChanged();

    template <class V>
    void Fields(V& v) {
        v("anchorMin", anchorMin_);
        v("anchorMax", anchorMax_);
        v("pivot", pivot_);
        v("position", anchored_);
        v("size", sizeDelta_);
        v("fitWidth", fitWidth_);
        v("fitHeight", fitHeight_);
    }

    // --- told by the node
    void Refit();                           // new parent, or fields read from a template
    void FollowNode();                      // the node's local position was set
    static void TreeChanged(Node* parent);  // a child came, went, moved in order, was shown or hidden

private:
    friend class Graphic;
    friend class LayoutGroup;
    friend class PageMask;
    static void SettleWaiting();
    Vec2 ParentSize() const;
    Vec2 AnchorPoint() const;  // where the anchors put the pivot, in the parent's space
    void PlaceNode();
    void TellResized();
    void ApplyLayout();
    void Wait();

    Node& node_;
    Vec2 anchorMin_{0.5f, 0.5f}, anchorMax_{0.5f, 0.5f}, pivot_{0.5f, 0.5f};
    Vec2 anchored_, sizeDelta_{100, 100}, size_{100, 100};
    LayoutGroup* group_ = nullptr;  // arranges the children
    Graphic* graphic_ = nullptr;
    PageMask* mask_ = nullptr;
    bool fitWidth_ = false, fitHeight_ = false;
    bool isWaiting_ = false;
    bool isArranging_ = false;

    static int waiting_;
};

}  // namespace Engine

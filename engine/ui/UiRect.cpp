/*
 * Works out the size and place of page rectangles from the parent's size, the anchors and their
 * own offsets, and hands the place to the node. Such changes act at once through Refit, which goes
 * down the tree as long as sizes change. Layouts and content fits are put off: Wait lists the
 * rectangle, and SettleWaiting works through the list when Settle is next called, as getters like
 * Size do. The list and its count waiting_ are shared by all rectangles.
 */
#include "engine/ui/UiRect.h"

#include <algorithm>
#include <vector>

#include "engine/scene/Node.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/PageMask.h"

namespace Engine {
namespace {

// A layout may resize a child whose own layout then resizes it back; it is left as it stands after so many rounds.
constexpr int MostRounds = 16;

std::vector<UiRect*> waitingRects;

Vec2 Times(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }

int Depth(const Node& node) {
    int depth = 0;
    for (const Node* above = node.Parent(); above; above = above->Parent()) ++depth;
    return depth;
}

}  // namespace

int UiRect::waiting_ = 0;

UiRect::UiRect(Node& node) : node_(node) {}

UiRect::~UiRect() {
    if (!isWaiting_) return;
    std::erase(waitingRects, this);
    waiting_ = static_cast<int>(waitingRects.size());
}

void UiRect::SetAnchors(Vec2 min, Vec2 max) {
    anchorMin_ = min;
    anchorMax_ = max;
    Refit();
}

void UiRect::SetPivot(Vec2 pivot) {
    if (pivot_ == pivot) return;
    pivot_ = pivot;
    // The size stays, but LocalRect shifts with the pivot, so graphic and mask must hear of it.
    // The children hang on this pivot too and are fitted below, since Refit stops at an unchanged
    // size.
    TellResized();
    Refit();
    for (Node* child : node_.Children()) {
        if (UiRect* rect = child->Rect()) rect->Refit();
    }
}

Vec2 UiRect::AnchoredPosition() const {
    Settle();
    return anchored_;
}

void UiRect::SetAnchoredPosition(Vec2 position) {
    if (anchored_ == position) return;
    anchored_ = position;
    PlaceNode();
}

Vec2 UiRect::SizeDelta() const {
    Settle();
    return sizeDelta_;
}

void UiRect::SetSizeDelta(Vec2 delta) {
    if (sizeDelta_ == delta) return;
    sizeDelta_ = delta;
    Refit();
}

Vec2 UiRect::OffsetMin() const { return AnchoredPosition() - Times(SizeDelta(), pivot_); }
Vec2 UiRect::OffsetMax() const { return AnchoredPosition() + Times(SizeDelta(), Vec2{1, 1} - pivot_); }

void UiRect::SetOffsetMin(Vec2 offset) {
    // OffsetMin settles waiting layouts first, so the fields changed below are up to date.
    Vec2 shift = offset - OffsetMin();
    sizeDelta_ = sizeDelta_ - shift;
    // The pivot moves by the share that keeps the opposite corner in place: at width 100, pivot
    // 0.25 and shift 10, the width becomes 90 and the pivot moves 7.5, so the right edge stays at
    // 7.5 + 67.5 = 75.
    anchored_ = anchored_ + Times(shift, Vec2{1, 1} - pivot_);
    Refit();
}

void UiRect::SetOffsetMax(Vec2 offset) {
    Vec2 shift = offset - OffsetMax();
    sizeDelta_ = sizeDelta_ + shift;
    anchored_ = anchored_ + Times(shift, pivot_);
    Refit();
}

Vec2 UiRect::Size() const {
    Settle();
    return size_;
}

// Takes off what the anchors already give: in a parent 400 wide with anchors 0 and 0.5, a width of
// 250 needs a delta of 50.
void UiRect::SetSize(Vec2 size) { SetSizeDelta(size - Times(ParentSize(), anchorMax_ - anchorMin_)); }

Rect UiRect::LocalRect() const {
    Vec2 size = Size();
    return {-pivot_.x * size.x, -pivot_.y * size.y, size.x, size.y};
}

std::array<Vec3, 4> UiRect::WorldCorners() const {
    Rect rect = LocalRect();
    float right = rect.x + rect.width, top = rect.y + rect.height;
    return {node_.ToWorld({rect.x, rect.y}), node_.ToWorld({rect.x, top}), node_.ToWorld({right, top}),
            node_.ToWorld({right, rect.y})};
}

Vec2 UiRect::ContentSize() const {
    if (group_) return group_->ContentSize();
    return graphic_ ? graphic_->ContentSize() : size_;
}

void UiRect::SetFit(bool width, bool height) {
    fitWidth_ = width;
    fitHeight_ = height;
    Wait();
}

void UiRect::ContentChanged() {
    if (fitWidth_ || fitHeight_ || group_) Wait();
    UiRect* parent = node_.Parent() ? node_.Parent()->Rect() : nullptr;
    if (parent && parent->group_) parent->Wait();
}

void UiRect::Refit() {
    Vec2 size = Times(ParentSize(), anchorMax_ - anchorMin_) + sizeDelta_;
    bool resized = !(size == size_);
    // Stored before the children refit, because their ParentSize reads it.
    size_ = size;
    PlaceNode();
    if (!resized) return;
    TellResized();
    for (Node* child : node_.Children()) {
        if (UiRect* rect = child->Rect()) rect->Refit();
    }
    ContentChanged();
}

// The inverse of PlaceNode: the node stays where it was put and the anchored position is worked
// out from it.
void UiRect::FollowNode() { anchored_ = node_.position_.XY() - AnchorPoint(); }

void UiRect::TreeChanged(Node* parent) {
    if (parent && parent->Rect() && parent->Rect()->group_) parent->Rect()->Wait();
}

Vec2 UiRect::ParentSize() const {
    const Node* parent = node_.Parent();
    return parent && parent->Rect() ? parent->Rect()->size_ : Vec2{};
}

Vec2 UiRect::AnchorPoint() const {
    const Node* parent = node_.Parent();
    if (!parent || !parent->Rect()) return {};
    Vec2 anchor = anchorMin_ + Times(anchorMax_ - anchorMin_, pivot_);
    // In a parent 400 wide with pivot 0.5, anchors 0 and 1 and an own pivot of 0.25 give 400 *
    // (0.25 - 0.5) = -100.
    return Times(parent->Rect()->size_, anchor - parent->Rect()->pivot_);
}

void UiRect::PlaceNode() {
    Vec2 place = AnchorPoint() + anchored_;
    if (!(node_.position_.XY() == place)) node_.PlaceAt({place, node_.position_.z});
}

void UiRect::TellResized() {
    if (graphic_) graphic_->OnResize();
    if (mask_) mask_->FollowRect();
}

void UiRect::Wait() {
    // While a rectangle is being arranged, its own size changes come back here through
    // ContentChanged. Without this check each layout would ask for another.
    if (isWaiting_ || isArranging_) return;
    isWaiting_ = true;
    waitingRects.push_back(this);
    waiting_ = static_cast<int>(waitingRects.size());
}

// Inner layouts first: the outer ones need to know how large they came out.
void UiRect::SettleWaiting() {
    static bool isSettling = false;
    // A getter called while layouts run comes back here through Settle; it then answers with the
    // sizes as they stand.
    if (isSettling) return;
    isSettling = true;
    for (int round = 0; round < MostRounds && !waitingRects.empty(); ++round) {
        std::vector<std::pair<int, UiRect*>> inOrder;
        for (UiRect* rect : waitingRects) {
            // Cleared before the layouts run, so that a rectangle changed in this round can wait
            // for the next.
            rect->isWaiting_ = false;
            // The depth is negated to sort the deepest first: depths 1, 3 and 2 come out as -3,
            // -2, -1.
            inOrder.push_back({-Depth(rect->node_), rect});
        }
        waitingRects.clear();
        std::stable_sort(inOrder.begin(), inOrder.end(), [](auto& a, auto& b) { return a.first < b.first; });
        for (auto& [depth, rect] : inOrder) rect->ApplyLayout();
    }
    // What still waits after the last round is given up. Its flag must go as well, or Wait would
    // turn it away from then on.
    for (UiRect* rect : waitingRects) rect->isWaiting_ = false;
    waitingRects.clear();
    waiting_ = 0;
    isSettling = false;
}

void UiRect::ApplyLayout() {
    isArranging_ = true;
    // The height of a text depends on its width, so the width is set first.
    if (fitWidth_) SetSize({ContentSize().x, size_.y});
    if (fitHeight_) SetSize({size_.x, ContentSize().y});
    if (group_ && group_->IsEnabled()) group_->Arrange();
    isArranging_ = false;
}

}  // namespace Engine

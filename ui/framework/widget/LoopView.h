#pragma once

#include <functional>
#include <vector>

#include "engine/ui/PointerEvents.h"
#include "engine/ui/ScrollHandler.h"

namespace Engine {
class UiRect;
}

namespace UI::Extension::LoopView {

using Engine::Rect;
using Engine::Vec2;

// One cell as the page sees it: its node, and the page's own component on it.
struct LoopViewItem {
    Engine::Node* Obj = nullptr;
    Engine::Component* Param = nullptr;
};

// What a list shows and tells. Only CreateItem is needed.
struct LoopViewSetup {
    int TotalCount = 0;                                                        // rows
    int Index = 0;                                                             // the first row shown
    std::function<LoopViewItem(int index)> CreateItem;                         // makes a cell, or takes one from a pool
    std::function<void(const LoopViewItem& item)> DeleteItem = {};             // takes it back
    std::function<void(int index, const LoopViewItem& item)> UpdateItem = {};  // shows a row in it
    int ViewCount = -1;  // cells; -1: as many as the window needs, and ViewCountOffset more
    int ViewCountOffset = 0;
    float HighSpeedLimit = 0;  // units a second; 0: nobody wants to know
    std::function<void(bool isDragging)> GotoHighSpeed = {}, GotoLowSpeed = {};
    float RubberMultiple = 1;  // how far it gives way past an edge
    std::function<void(Vec2 moved, Vec2 overshoot)> OnDrag = {};
    std::function<void()> OnDragBegin = {}, OnDragEnd = {};
    float EndOffset = 0;  // free room after the last row of a vertical list
    std::function<void(Vec2 position)> OnPositionChange = {};
};

// A long list with few cells: those that leave the window at one end come in again at
// the other and show the next rows. Its own drag gives way past the edges and glides
// on when it is let go in motion. In the template stand the list, a Viewport in it, and
// below that the Content that moves. Derive from one of the two lists further down.
class LoopView : public Engine::Component,
                 public Engine::BeginDragHandler,
                 public Engine::DragHandler,
                 public Engine::EndDragHandler,
                 public Engine::ScrollHandler {
public:
    Engine::Handle<Engine::Node> Viewport, Content;
    Vec2 ItemSize{100, 100};
    float ItemSpace = 0;      // between two cells
    float ItemOffset = 0;     // before the first
    float Elasticity = 0.1f;  // seconds to spring back
    int TotalCount = 0;

    void Initialize(LoopViewSetup setup);  // also again, with another content
    void DeInitialize();
    bool IsActive() const { return Component::IsActive() && isInit_; }

    virtual void SetCurrentIndex(int index);  // jumps there
    void SetContentAnchoredPosition(Vec2 position);
    void StopMotion() { velocity_ = {}; }
    void SetVelocity(Vec2 velocity, float speed);  // glides on from there
    void SetSpeed(float speed) { speed_ = speed; }
    void ResetSpeed() { speed_ = 10; }
    void SetCanDrag(bool can);

    int ViewItemCount() const { return viewItemCount_; }
    const LoopViewItem* GetLoopViewItemByIndexInView(int index) const;  // none when that row has no cell now

    // A cell and the row that it shows.
    struct ItemEntity {
        LoopViewItem Item;
        int Index = -1;
    };
    const std::vector<ItemEntity>& GetItemList() const { return itemList_; }  // from the lowest row on

    void OnBeginDrag(Engine::PointerEvent& event) override;
    void OnDrag(Engine::PointerEvent& event) override;
    void OnEndDrag(Engine::PointerEvent& event) override;
    bool OnCatch() override;
    void OnWheel(Vec2 pulled) override;

    template <class V>
    void Fields(V& v) {
        v("viewport", Viewport);
        v("content", Content);
        v("itemSize", ItemSize);
        v("itemSpace", ItemSpace);
        v("itemOffset", ItemOffset);
        v("elasticity", Elasticity);
    }

protected:
    void OnLateUpdate() override;
    void OnDestroy() override { ClearItemList(); }

    virtual void ClearItemList();
    virtual void FillItemList();
    virtual void UpdateItemList();  // moves cells from one end to the other
    ItemEntity InternalCreateItem(int index);
    void InternalUpdateItem(ItemEntity& entity, int index);
    void UpdateBounds();
    int FirstIndex(int index) const;  // kept where all cells have a row

    // --- the axis
    virtual int InternalCalculateViewItemCount() const = 0;
    virtual Vec2 InternalCalculateContentSize() const = 0;
    virtual Vec2 ItemAnchor() const = 0;
    virtual Vec2 InternalGetItemPosition(int index) const = 0;
    virtual int InternalCalculateIndex(Vec2 position) const = 0;
    virtual Vec2 InternalCalculatePositionWithIndex(int index) const = 0;
    virtual Vec2 InternalKeepAcross(Vec2 position) const = 0;  // it never moves across
    // How far the content, moved by delta, must go back to its edge.
    virtual Vec2 InternalCalculateOffset(const Rect& view, const Rect& content, Vec2 delta) const = 0;

    Vec2 ContentPosition() const;
    int CountFor(float windowLength, float step) const;

    LoopViewSetup setup_;
    std::vector<ItemEntity> itemList_;
    int viewItemCount_ = 0;
    int currentIndex_ = 0, previousIndex_ = 0;  // the first row by the content's place; of the first cell
    Rect viewBounds_, contentBounds_;           // both in the space of the viewport
    Vec2 velocity_, contentStartPosition_, prevPosition_;
    float speed_ = 0.1f;               // seconds until the velocity has followed the finger
    float decelerationRate_ = 0.135f;  // part of the velocity left after a second
    bool inertia_ = true;
    bool canDrag_ = true;
    bool dragging_ = false;
    bool isInit_ = false;

private:
    void FollowFinger(Vec2 finger);
    void Glide(float seconds);
    void TellSpeed();

    Vec2 pointerStart_;
    bool wasInHighSpeed_ = false;
};

class HorizontalLoopView : public LoopView {
protected:
    int InternalCalculateViewItemCount() const override;
    Vec2 InternalCalculateContentSize() const override { return {ItemOffset + Step() * static_cast<float>(TotalCount), 0}; }
    Vec2 ItemAnchor() const override { return {0, 0.5f}; }
    Vec2 InternalGetItemPosition(int index) const override;
    int InternalCalculateIndex(Vec2 position) const override;
    Vec2 InternalCalculatePositionWithIndex(int index) const override { return {-Step() * static_cast<float>(index), 0}; }
    Vec2 InternalKeepAcross(Vec2 position) const override { return {position.x, ContentPosition().y}; }
    Vec2 InternalCalculateOffset(const Rect& view, const Rect& content, Vec2 delta) const override;
    float Step() const { return ItemSize.x + ItemSpace; }
};

class VerticalLoopView : public LoopView {
protected:
    int InternalCalculateViewItemCount() const override;
    Vec2 InternalCalculateContentSize() const override { return {0, setup_.EndOffset + Step() * static_cast<float>(TotalCount)}; }
    Vec2 ItemAnchor() const override { return {0.5f, 1}; }
    Vec2 InternalGetItemPosition(int index) const override;
    int InternalCalculateIndex(Vec2 position) const override;
    Vec2 InternalCalculatePositionWithIndex(int index) const override { return {0, Step() * static_cast<float>(index)}; }
    Vec2 InternalKeepAcross(Vec2 position) const override { return {ContentPosition().x, position.y}; }
    Vec2 InternalCalculateOffset(const Rect& view, const Rect& content, Vec2 delta) const override;
    float Step() const { return ItemSize.y + ItemSpace; }
};

}  // namespace UI::Extension::LoopView

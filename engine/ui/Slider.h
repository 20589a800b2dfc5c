#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Selectable.h"

namespace Engine {

// A value between two ends, shown by a fill that grows and a handle that moves
// with it, and set by dragging unless it is locked.
class Slider : public Selectable, public DragHandler {
public:
    Signal<float> Changed;

    float Value() const { return value_; }
    void SetValue(float value) { Set(value, true); }
    void SetValueSilently(float value) { Set(value, false); }
    Node* Fill() const { return fill_.Get(); }

    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

    template <class V>
    void Fields(V& v) {
        Selectable::Fields(v);
        v("min", min_);
        v("max", max_);
        v("value", value_);
        v("from", from_);
        v("fill", fill_);
        v("handle", handle_);
        v("cutsFill", cutsFill_);
    }

protected:
    // Every change of the value comes through here, from code and from dragging.
    virtual void Set(float input, bool sendCallback);
    void OnCreate() override;

private:
    bool IsUpright() const { return from_ == FillFrom::Bottom || from_ == FillFrom::Top; }
    void ShowValue();
    void FollowFinger(const PointerEvent& event);

    float min_ = 0, max_ = 1, value_ = 0;
    FillFrom from_ = FillFrom::Left;  // where the lowest value stands
    Handle<Node> fill_;
    Handle<Node> handle_;
    bool cutsFill_ = false;  // the picture of the fill is cut off rather than made smaller
};

}  // namespace Engine

#pragma once

#include <vector>

#include "engine/ui/Selectable.h"

namespace Engine {

class ToggleGroup;

// On or off, changed by a click. Its mark is shown while it is on.
class Toggle : public Selectable, public PointerClickHandler {
public:
    Signal<bool> Changed;

    bool IsOn() const { return isOn_; }
    void SetOn(bool isOn) { Set(isOn, true); }
    void SetOnSilently(bool isOn) { Set(isOn, false); }

    void OnPointerClick(PointerEvent& event) override;

    template <class V>
    void Fields(V& v) {
        Selectable::Fields(v);
        v("on", isOn_);
        v("mark", mark_);
        v("group", group_);
    }

protected:
    virtual void Set(bool isOn, bool sendEvent);
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class ToggleGroup;
    void ShowMark();

    bool isOn_ = false;
    Handle<Node> mark_;
    Handle<ToggleGroup> group_;
};

// Keeps at most one of its toggles on, and at least one when none is not allowed.
class ToggleGroup : public Component {
public:
    void SetAllowsNone(bool allows) { allowsNone_ = allows; }
    Toggle* ToggleOn() const;  // the one that is on

    template <class V>
    void Fields(V& v) {
        v("allowsNone", allowsNone_);
    }

private:
    friend class Toggle;
    bool IsOnBeside(const Toggle& toggle) const;  // another one is on
    std::vector<Handle<Toggle>> toggles_;         // the shown ones
    bool allowsNone_ = false;
};

}  // namespace Engine

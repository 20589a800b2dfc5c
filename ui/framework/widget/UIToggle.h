#pragma once

#include <functional>

#include "engine/ui/Selectable.h"

namespace Engine {
class Image;
}

namespace UI::Extension {

// A switch whose handle slides from one side to the other. Code sets it silently, a
// click tells.
class UIToggle : public Engine::Selectable, public Engine::PointerClickHandler {
public:
    std::function<void(bool isOn)> ActionChange;

    bool IsOn() const { return isOn_; }
    void SetOn(bool isOn);
    void NotifyObject(bool isOn);  // slides there, whatever it is

    void OnPointerClick(Engine::PointerEvent& event) override;

    template <class V>
    void Fields(V& v) {
        Selectable::Fields(v);
        v("on", isOn_);
        v("fill", fill_);
        v("handle", handle_);
    }

protected:
    void OnCreate() override;

private:
    float HandleX(bool isOn) const { return isOn ? handleInitX_ : -handleInitX_; }

    bool isOn_ = false;
    Engine::Handle<Engine::Image> fill_;   // full while it is on
    Engine::Handle<Engine::Node> handle_;  // stands in the template where it is while on
    float handleInitX_ = 40;               // and that far on the other side while off
};

}  // namespace UI::Extension

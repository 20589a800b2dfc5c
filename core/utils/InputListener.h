#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"
#include "engine/ui/PointerEvents.h"

namespace Utils {

// Put on a touchable area, it tells whoever listens what the finger does there.
class InputListener : public Engine::Component,
                      public Engine::PointerClickHandler,
                      public Engine::PointerUpHandler,
                      public Engine::PointerDownHandler,
                      public Engine::PointerEnterHandler,
                      public Engine::PointerExitHandler,
                      public Engine::BeginDragHandler,
                      public Engine::DragHandler,
                      public Engine::EndDragHandler {
public:
    using Event = Engine::Signal<Engine::PointerEvent&>;

    static constexpr float PressInterval = 100000;  // seconds until a press is a long one: practically never

    Event OnClick, OnUp, OnDown, OnEnter, OnExit, OnDragBegin, OnDragging, OnDragEnd;
    Event OnLongPress;  // takes the place of the click

protected:
    void OnUpdate() override;
    void OnPointerClick(Engine::PointerEvent& event) override;
    void OnPointerUp(Engine::PointerEvent& event) override;
    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnPointerEnter(Engine::PointerEvent& event) override { OnEnter(event); }
    void OnPointerExit(Engine::PointerEvent& event) override { OnExit(event); }
    void OnBeginDrag(Engine::PointerEvent& event) override { OnDragBegin(event); }
    void OnDrag(Engine::PointerEvent& event) override { OnDragging(event); }
    void OnEndDrag(Engine::PointerEvent& event) override { OnDragEnd(event); }

private:
    Engine::PointerEvent press_{};
    float pressTime_ = 0;
    bool isPressing_ = false;
    bool wasLong_ = false;
};

}  // namespace Utils

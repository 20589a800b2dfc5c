#pragma once

#include <cmath>

#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"

namespace UI::Extension {

// A text field that tells when it is touched, and every frame while it is selected, so
// that a page can lift it above the keyboard.
class StateInputField : public Engine::InputField {
public:
    Engine::Signal<> OnPointDownEvent, OnSelectEvent;

    void OnPointerDown(Engine::PointerEvent& event) override {
        InputField::OnPointerDown(event);
        OnPointDownEvent();
    }
    void OnUpdateSelected() override {
        InputField::OnUpdateSelected();
        OnSelectEvent();
    }
};

// Some phones report touches without a place. Beside the event system it keeps them from the pages.
class FixTouchInput : public Engine::TouchReader {
public:
    Engine::Pointer GetTouch() override {
        Engine::Pointer touch = TouchReader::GetTouch();
        touch.ignored |= std::isnan(touch.position.x) || std::isnan(touch.position.y);
        return touch;
    }

protected:
    void OnCreate() override { Get<Engine::EventSystem>()->SetTouchReader(this); }
};

}  // namespace UI::Extension

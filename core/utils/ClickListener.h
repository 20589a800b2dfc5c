#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"
#include "engine/ui/PointerEvents.h"

namespace Utils {

// Tells of clicks on a touchable area. Unlike an InputListener it leaves drags to the list or page above it.
class ClickListener : public Engine::Component, public Engine::PointerClickHandler {
public:
    Engine::Signal<Engine::PointerEvent&> OnClick;

protected:
    void OnPointerClick(Engine::PointerEvent& event) override { OnClick(event); }
};

}  // namespace Utils

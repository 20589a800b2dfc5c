#pragma once

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/ui/PointerEvents.h"

namespace UI::Extension {

// Answers a touch that leads nowhere yet: a sign, or a button while it can't be pressed, shakes its head.
class LockedShake : public Engine::Component, public Engine::PointerClickHandler {
public:
    void OnPointerClick(Engine::PointerEvent& event) override;

private:
    Engine::Tween shake_;
};

}  // namespace UI::Extension

#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/PointerEvents.h"

namespace Engine {
class Button;
}

namespace UI::Extension {

// A button that gives way under the finger: wider and flatter while it is pressed. The
// scale at rest is the one it has whenever it is shown.
class ButtonScaleAnim : public Engine::Component,
                        public Engine::PointerDownHandler,
                        public Engine::PointerUpHandler,
                        public Engine::PointerExitHandler {
public:
    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnPointerUp(Engine::PointerEvent& event) override;
    void OnPointerExit(Engine::PointerEvent& event) override;

protected:
    void OnEnable() override;
    void OnDisable() override;

    Engine::Vec3 originScale_, animScale_;

private:
    void ResumeAnim();
    bool IsLocked() const;

    Engine::Tween scaling_;
    bool isPressing_ = false;
};

// Smaller all around instead.
class ButtonUniformScaleAnim : public ButtonScaleAnim {
protected:
    void OnEnable() override;
};

// The scale at rest is the one it was made with, whatever another animation does to the node.
class NewButtonScaleAnim : public ButtonScaleAnim {
protected:
    void OnCreate() override;
    void OnEnable() override;

private:
    Engine::Vec3 firstScale_;
};

}  // namespace UI::Extension

#pragma once

#include "engine/ui/Selectable.h"

namespace UI::Extension {

// A button with the press animation built in. Bound and unbound through ButtonExtension,
// which notes its scale at rest. The finger leaving it does not let it go.
class ButtonEx : public Engine::Button {
public:
    void Init();
    void ResetScale();   // back to rest, softly
    void OnDisableEx();  // at once

    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnPointerUp(Engine::PointerEvent& event) override;

    template <class V>
    void Fields(V& v) {
        Button::Fields(v);
        v("animScale", animScale_);
        v("auto", isAuto_);
    }

private:
    void ScaleTo(Engine::Vec3 scale, float seconds);

    Engine::Vec3 originScale_;
    Engine::Vec3 animScale_{1, 1, 1};
    bool isAuto_ = true;  // the pressed scale follows from the one at rest
    bool isBound_ = false;
};

}  // namespace UI::Extension

#pragma once

#include "engine/scene/Component.h"
#include "play/view/ViewParts.h"

namespace View::Play {

// What sits on an element and is more than a sprite. It belongs to a pool and is
// lent to the element's view, which sorts and fades it with the rest.
template <class Kind>
class OverlayView : public Engine::Component {
public:
    Kind Type = Kind::None;

    void SetType(Kind type) { Type = type; }

    virtual void Init() {}  // whenever it is put on an element
    virtual void SetLayer(int order, Engine::Layer layer) { parts_.SetLayer(order + lift_, layer); }
    virtual void SetFade(float alpha, bool isAnimated) { parts_.Fade(alpha, isAnimated); }
    virtual void ResetFade(bool isAnimated) { parts_.ResetFade(isAnimated); }

    template <class V>
    void Fields(V& v) {
        v("lift", lift_);
    }

protected:
    void OnCreate() override { parts_.Collect(GetNode()); }

    ViewParts parts_;

private:
    int lift_ = 0;  // above the order that it is given
};

}  // namespace View::Play

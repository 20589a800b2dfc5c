#pragma once

#include "engine/motion/Tween.h"
#include "play/model/PlayTypes.h"
#include "play/view/overlay/OverlayView.h"

namespace View::Play::Buff {

// A buff on an element: an elf, a turning ring.
class BuffView : public OverlayView<Data::Play::BuffType> {};

// One that flutters about as long as its element is in sight.
class CircleFlyView : public BuffView {
public:
    void Fly();
    void FlyEnd();

    template <class V>
    void Fields(V& v) {
        BuffView::Fields(v);
        v("flier", flier_);
        v("low", low_);
        v("high", high_);
        v("seconds", seconds_);
    }

protected:
    void OnCreate() override;

private:
    Engine::Handle<Engine::Node> flier_;
    Engine::Vec3 rest_;                                  // where it flies around
    Engine::Vec2 low_{-0.1f, -0.1f}, high_{0.1f, 0.1f};  // how far it strays
    Engine::Vec2 seconds_{3, 6};                         // of one flight, from and to
    Engine::Tween flight_;
};

}  // namespace View::Play::Buff

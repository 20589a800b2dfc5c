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
    void Fly() {}
    void FlyEnd() {}
};

}  // namespace View::Play::Buff

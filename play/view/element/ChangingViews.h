#pragma once

#include "play/view/element/KindView.h"

// Elements whose looks follow what happens to them: pots crack, painters, mirrors
// and rainbows take colours.
namespace View::Play::Element {

class PotView : public KindView<Data::Play::Element::PotData> {
public:
    void ChangeRange() {}  // cracks to the stage of its data
};

class BigPotView : public KindView<Data::Play::Element::BigPotData> {
public:
    void ChangeRange() {}
};

class PainterView : public KindView<Data::Play::Element::PainterData> {
public:
    void RotateColor(float /*time*/, std::function<void()> /*callback*/ = {}) {}  // to that of its data, after so long
};

class MirrorView : public KindView<Data::Play::Element::MirrorData> {
public:
    void RefreshColorView() {}  // that of the next shot
};

class RainbowView : public KindView<Data::Play::Element::RainbowData> {
public:
    void RefreshColorView() {}
};

}  // namespace View::Play::Element

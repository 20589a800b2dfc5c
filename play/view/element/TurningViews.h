#pragma once

#include "play/view/element/KindView.h"

// The elements that show a direction, and turn.
namespace View::Play::Element {

class ArrowView : public KindView<Data::Play::Element::ArrowData> {
public:
    void RotateDir(float /*time*/, std::function<void()> /*callback*/ = {}) {}  // to that of its data
};

class PacManView : public KindView<Data::Play::Element::PacManData> {
public:
    void RotateDir(float /*time*/, std::function<void()> /*callback*/ = {}) {}  // to that of its data
    void RotateDir(Utils::HexDir /*dir*/, float /*time*/, std::function<void()> /*callback*/ = {}) {}
    void PlayMove() {}  // a step of its walk begins,
    void EndMove() {}   // and ends
};

// A creature that turns to where it will fire, and gets ready.
class AimedView : public KindView<Data::Play::Element::AimedData> {
public:
    static constexpr float RotateTime = 0.5f;

    // Turns to a direction, or back with None, and gets ready; with isResume it calms
    // down instead. When it looks there already, only force and isResume do something.
    void RotateDir(Utils::HexDir /*dir*/, float /*time*/, bool /*force*/, bool /*isResume*/) {}
    void PlayReady() {}
    void EndReady() {}
};

class DirectChainView : public AimedView {};
class OctopusView : public AimedView {};

class GearView : public KindView<Data::Play::Element::GearData> {
public:
    void Rotate(float /*angle*/, float /*time*/, bool /*back*/) {}  // by so many degrees, or only shakes
    void DealFall() {}
};

}  // namespace View::Play::Element

#pragma once

#include "play/view/element/KindView.h"

// Animals that are elements of their own. Each plays one act when the rules say so.
namespace View::Play::Element {

class FrogView : public KindView<Data::Play::Element::FrogData> {
public:
    void PlayOpen() {}   // hungry or full, as its data says
    void PlayThrow() {}  // spits out what it ate
};

class PeacockView : public KindView<Data::Play::Element::PeacockData> {
public:
    void PlayActive() {}
    void PlayActiveEnd() {}
};

class RabbitView : public KindView<Data::Play::Element::RabbitData> {
public:
    void PlayActive() {}
    void EndReady() {}
};

class ScholarSheepView : public KindView<Data::Play::Element::ScholarSheepData> {
public:
    void PlayAction() {}
    void PlayDeath() {}
};

class SmokeBarView : public KindView<Data::Play::Element::SmokeBarData> {
public:
    void PlayAction() {}
    void PlayDeath() {}
};

}  // namespace View::Play::Element

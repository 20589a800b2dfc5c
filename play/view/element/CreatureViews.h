#pragma once

#include "play/view/element/KindView.h"

// Animals that are elements of their own. Each plays one act when the rules say so.
namespace View::Play::Element {

class FrogView : public KindView<Data::Play::Element::FrogData> {
public:
    void PlayOpen();                                                                          // hungry or full, as its data says
    void PlayThrow();                                                                         // spits out what it ate
    Engine::Vec3 GetOpenPos() const { return mouth_ ? mouth_->Position() : Engine::Vec3{}; }  // for what flies out of it

    template <class V>
    void Fields(V& v) {
        KindView::Fields(v);
        v("mouth", mouth_);
    }

private:
    Engine::Handle<Engine::Node> mouth_;
};

// Fans its tail over its neighbours, so it is drawn above them meanwhile.
class PeacockView : public KindView<Data::Play::Element::PeacockData> {
public:
    void PlayActive();
    void PlayActiveEnd() { SetLayer(RestOrder); }
};

class RabbitView : public KindView<Data::Play::Element::RabbitData> {
public:
    void Init(ElementData& data) override;
    void PlayActive();  // and keeps its arms up
    void EndReady();    // takes them down; a rabbit leaves before it gets there

private:
    bool isReady_ = false;
};

template <class KindData>
class SheepView : public KindView<KindData> {
public:
    void PlayAction() { this->PlayAct("sheep_action"); }
    void PlayDeath() { this->Play("sheep_death", false); }  // for whoever lets one die on the board; today they burst
};

class ScholarSheepView : public SheepView<Data::Play::Element::ScholarSheepData> {};
class SmokeBarView : public SheepView<Data::Play::Element::SmokeBarData> {};

}  // namespace View::Play::Element

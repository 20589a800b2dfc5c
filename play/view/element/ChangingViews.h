#pragma once

#include "play/view/element/StillViews.h"

namespace Engine {
class ClipPlayer;
}

// Elements whose looks follow what happens to them: pots crack, painters, mirrors
// and rainbows take colours.
namespace View::Play::Element {

// An egg. The names of what its puppet does begin with the hits that are left,
// the last one counted too.
template <class Base>
class CrackingView : public Base {
public:
    void ChangeRange();  // cracks to the stage of its data

protected:
    std::string GetIdle() const override { return StageName("idle0"); }

private:
    std::string StageName(std::string_view ending) const;
};

class PotView : public CrackingView<KindView<Data::Play::Element::PotData>> {};
class BigPotView : public CrackingView<SevenCellView<Data::Play::Element::BigPotData>> {};

class PainterView : public KindView<Data::Play::Element::PainterData> {
public:
    void Init(ElementData& data) override;
    void SetSkinByColor(ItemColor color) override;
    void ShowActiveAnimation() override;
    void RotateColor(float time, std::function<void()> callback = {});  // to that of its data, after so long
};

// Shows the colour of the next shot.
class MirrorView : public KindView<Data::Play::Element::MirrorData> {
public:
    void Init(ElementData& data) override;
    void SetSkinByColor(ItemColor color) override;
    PfxType GetEliminatePfx() override;
    void RefreshColorView();
};

// The same; closed while that shot has no colour.
class RainbowView : public KindView<Data::Play::Element::RainbowData> {
public:
    std::string GetSpriteName() override;
    void Init(ElementData& data) override;
    void ShowActiveAnimation() override;
    void ShowIdleAnimation() override;
    PfxType GetEliminatePfx() override;
    void RefreshColorView();

    template <class V>
    void Fields(V& v) {
        KindView::Fields(v);
        v("clips", clips_);
    }

private:
    Engine::Handle<Engine::ClipPlayer> clips_;
};

// For any element whose template is lost: a plain picture in its colour.
class StandInView : public KindView<Data::Play::Element::ElementData> {
public:
    std::string GetSpriteName() override;

protected:
    void OnUpdate() override;
};

}  // namespace View::Play::Element

#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/SkeletonPlayer.h"
#include "engine/ui/Image.h"
#include "ui/effects/PfxBase.h"
#include "ui/framework/label/LangText.h"

// What the code of effects is put together from. Most effects have one part that differs
// from play to play, and one kind of data that tells how:
//
//   class GetScorePfx : public PfxFor<IntPfxData, WithNumber> {
//       void Dress(const IntPfxData& score, const PfxInfo&) override;
//   };
namespace View::Effect::Pfx::Actions {

using namespace PfxData;
using Base::PfxBase;
using Base::PfxDataBase;
using Base::PfxInfo;
using Engine::Handle;
using Engine::Node;
using UI::Extension::LangText;

// An effect that does nothing unless its request brings this data.
template <class Told, class Parts = PfxBase>
class PfxFor : public Parts {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) final {
        if (auto* told = dynamic_cast<Told*>(data)) Dress(*told, info);
    }

protected:
    virtual void Dress(const Told& data, const PfxInfo& info) = 0;
};

// A clip that the code starts. A template may have none.
class WithClip : public PfxBase {
public:
    template <class V>
    void Fields(V& v) {
        v("animation", animation_);
    }

protected:
    void PlayClip() {
        if (animation_) animation_->Play();
    }

    Handle<Engine::ClipPlayer> animation_;
};

template <class Picture>
class WithPicture : public WithClip {
public:
    template <class V>
    void Fields(V& v) {
        WithClip::Fields(v);
        v("icon", icon_);
    }

protected:
    Handle<Picture> icon_;
};
using WithIcon = WithPicture<Engine::Image>;
using WithSprite = WithPicture<Engine::SpriteRenderer>;

template <class Label, class Parts = WithClip>
class WithLabel : public Parts {
public:
    template <class V>
    void Fields(V& v) {
        Parts::Fields(v);
        v("text", text_);
    }

protected:
    Handle<Label> text_;
};
using WithNumber = WithLabel<Engine::Label>;
using WithWords = WithLabel<LangText>;
using WithIconAndWords = WithLabel<LangText, WithIcon>;

class WithPuppet : public PfxBase {
public:
    template <class V>
    void Fields(V& v) {
        v("kelvor", kelvor_);
    }

protected:
    Handle<Engine::SkeletonPlayer> kelvor_;
};

}  // namespace View::Effect::Pfx::Actions

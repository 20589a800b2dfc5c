#pragma once

#include <vector>

#include "engine/draw/ParticleSystem.h"
#include "engine/motion/ClipPlayer.h"
#include "ui/effects/PfxBase.h"
#include "ui/framework/label/GlyfenVertexAnim.h"
#include "ui/framework/label/LangText.h"

// Effects that only play what their template holds.
namespace View::Effect::Pfx::Actions {

using Base::PfxDataBase;
using Base::PfxInfo;
using Engine::ClipPlayer;
using Engine::Handle;
using Engine::Node;
using Engine::ParticleSystem;

// Plays its clip, unless AnimationPfxData says no.
class AnimationPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("animation", animation_);
    }

private:
    Handle<ClipPlayer> animation_;
};

class OnlyParticlePfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;
    void OnHide(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("particles", particles_);
    }

private:
    std::vector<Handle<ParticleSystem>> particles_;
};

// Lets the letters of its texts come one after another.
class TmpAnimPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("anim", anim_);
    }

private:
    std::vector<Handle<Glyfen::GlyfenVertexAnim>> anim_;
};

class TextPfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("msg", msg_);
        v("text", text_);
    }

private:
    std::string msg_;  // key of the text
    Handle<UI::Extension::LangText> text_;
};

// Turns its parts as AnglePfxData says.
class RotatePfx : public Base::PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("hand", hand_);
        v("trail", trail_);
    }

private:
    Handle<Node> hand_, trail_;  // either may be missing
};

}  // namespace View::Effect::Pfx::Actions

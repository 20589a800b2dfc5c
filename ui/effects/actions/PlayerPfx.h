#pragma once

#include <vector>

#include "engine/draw/ParticleSystem.h"
#include "ui/effects/actions/PfxParts.h"
#include "ui/framework/label/GlyfenVertexAnim.h"

// Effects that only play what their template holds.
namespace View::Effect::Pfx::Actions {

using Engine::ParticleSystem;

// Plays its clip, unless AnimationPfxData says no.
class AnimationPfx : public WithClip {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;
};

// Starts its particles ...
class ParticleListPfx : public PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("particles", particles_);
    }

protected:
    std::vector<Handle<ParticleSystem>> particles_;
};

// ... and stops them when it ends.
class OnlyParticlePfx : public ParticleListPfx {
public:
    void OnHide(PfxDataBase* data, PfxInfo& info) override;
};

// Lets the letters of its texts come one after another.
class TmpAnimPfx : public PfxBase {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        v("anim", anim_);
    }

private:
    std::vector<Handle<Glyfen::GlyfenVertexAnim>> anim_;
};

class TextPfx : public WithWords {
public:
    void OnShow(PfxDataBase* data, PfxInfo& info) override;

    template <class V>
    void Fields(V& v) {
        WithWords::Fields(v);
        v("msg", msg_);
    }

private:
    std::string msg_;  // key of the text
};

// Turns its parts to where it flies.
class RotatePfx : public PfxFor<AnglePfxData> {
public:
    template <class V>
    void Fields(V& v) {
        v("hand", hand_);
        v("trail", trail_);
    }

private:
    void Dress(const AnglePfxData& angle, const PfxInfo& info) override;

    Handle<Node> hand_, trail_;  // either may be missing
};

}  // namespace View::Effect::Pfx::Actions

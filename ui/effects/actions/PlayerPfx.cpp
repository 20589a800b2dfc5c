/*
 * Plays, stops or turns what an effect's template holds; the request's data decides at most
 * whether a clip plays or which angles are set.
 */
#include "ui/effects/actions/PlayerPfx.h"

namespace View::Effect::Pfx::Actions {

void AnimationPfx::OnShow(PfxDataBase* data, PfxInfo&) {
    auto* choice = dynamic_cast<AnimationPfxData*>(data);
    // Data of another kind, or none at all, leaves choice null, and the clip plays.
    if (!choice || choice->isPlayAnim) PlayClip();
}

void ParticleListPfx::OnShow(PfxDataBase*, PfxInfo&) {
    for (auto& particles : particles_) {
        if (particles) particles->Play();
    }
}

void OnlyParticlePfx::OnHide(PfxDataBase*, PfxInfo&) {
    for (auto& particles : particles_) {
        if (particles) particles->Stop();
    }
}

void TmpAnimPfx::OnShow(PfxDataBase*, PfxInfo&) {
    for (auto& letters : anim_) letters->PlayAnimation();
}

void TextPfx::OnShow(PfxDataBase*, PfxInfo&) { text_->Lang(msg_); }

void RotatePfx::Dress(const AnglePfxData& angle, const PfxInfo&) {
    for (Node* part : {hand_.Get(), trail_.Get()}) {
        if (part) part->SetAngles({angle.X, angle.Y, angle.Z});
    }
}

}  // namespace View::Effect::Pfx::Actions

#include "ui/effects/actions/PlayerPfx.h"

namespace View::Effect::Pfx::Actions {

void AnimationPfx::OnShow(PfxDataBase* data, PfxInfo&) {
    auto* choice = dynamic_cast<PfxData::AnimationPfxData*>(data);
    if (animation_ && (!choice || choice->isPlayAnim)) animation_->Play();
}

void OnlyParticlePfx::OnShow(PfxDataBase*, PfxInfo&) {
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

void RotatePfx::OnShow(PfxDataBase* data, PfxInfo&) {
    auto* angle = dynamic_cast<PfxData::AnglePfxData*>(data);
    if (!angle) return;
    for (Node* part : {hand_.Get(), trail_.Get()}) {
        if (part) part->SetAngles({angle->X, angle->Y, angle->Z});
    }
}

}  // namespace View::Effect::Pfx::Actions

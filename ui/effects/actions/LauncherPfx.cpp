/*
 * Runs the shooting effects: point the beam, show the hand, and let a routine hide it when its
 * time is up. LaserPfx adds the aim to BombPfx; DirectChainPfx replaces the plain wait with a
 * ready, fire and shrink sequence, which OctopusPfx reuses after colouring itself. Data of the
 * wrong type ends OnShow before anything is changed, except in BombPfx, which reads only the
 * common PfxTime.
 */
#include "ui/effects/actions/LauncherPfx.h"

#include "core/utils/KelvorPlayAnimation.h"
#include "play/view/PlayViewDefine.h"
#include "ui/effects/PfxDefine.h"

namespace View::Effect::Pfx::Actions {

using Play::PlayViewDefine;
using Utils::KelvorPlayAnimation;

void BombPfx::OnShow(PfxDataBase* data, PfxInfo&) {
    hand_->SetActive(true);
    // Without data there is no time to wait for, so the hand is not hidden from here.
    if (data) StartRoutine(HideBomb(data->PfxTime));
}

Engine::Routine BombPfx::HideBomb(float time) {
    co_await Engine::Seconds(time);
    hand_->SetActive(false);
}

void LaserPfx::OnShow(PfxDataBase* data, PfxInfo& info) {
    auto* angle = dynamic_cast<AnglePfxData*>(data);
    if (!angle) return;
    Aim({angle->X, angle->Y, angle->Z});
    BombPfx::OnShow(data, info);
}

void LaserPfx::Aim(Engine::Vec3 angles) {
    laser_->SetAngles(angles);
    if (trail_) trail_->SetAngles(angles);
}

void DirectChainPfx::OnShow(PfxDataBase* data, PfxInfo& info) {
    auto* angle = dynamic_cast<AnglePfxData*>(data);
    if (!angle) return;
    Aim({angle->X, angle->Y, angle->Z});
    Shoot(angle->PfxTime, info.StayTime);
}

void DirectChainPfx::Shoot(float time, float stayTime) {
    hand_->SetActive(true);
    // HideLaser shrinks the hand to zero, so a second shot would be invisible without this.
    hand_->SetLocalScale(1);
    StartRoutine(HideLaser(time, stayTime));
}

Engine::Routine DirectChainPfx::HideLaser(float time, float stayTime) {
    constexpr float GoingTime = 0.2f;
    Act(ready_);
    co_await Engine::Seconds(stayTime);
    Act(fire_);
    // The shrinking is part of the shooting time. With a stayTime of 1 and a time of 2 it fires at
    // 1, shrinks from 2.8 and is gone at 3.
    co_await Engine::Seconds(time - GoingTime);
    ScaleTo(*hand_, 0, GoingTime);
    co_await Engine::Seconds(GoingTime);
    hand_->SetActive(false);
}

void DirectChainPfx::Act(const std::string& animation) {
    if (kelvor_) KelvorPlayAnimation::PlayAnimation(*kelvor_, 0, animation, true);
}

void OctopusPfx::OnShow(PfxDataBase* data, PfxInfo& info) {
    auto* ink = dynamic_cast<OctopusPfxData*>(data);
    if (!ink) return;
    Aim({ink->X, ink->Y, ink->Z});
    Engine::Color tint = PfxDefine::GetTint(ink->Color);
    if (ink_) ink_->SetTint(tint);
    for (auto& drops : splash_) drops->SetStartColor({.first = tint});
    if (kelvor_) kelvor_->SetSkin(PlayViewDefine::GetSkinName(ink->Color));
    Shoot(ink->PfxTime, info.StayTime);
}

void OctopusFallPfx::OnShow(PfxDataBase* data, PfxInfo& info) {
    auto* ink = dynamic_cast<OctopusPfxData*>(data);
    if (!ink) return;
    // The skin is chosen before the base class starts the flight.
    kelvor_->SetSkin(PlayViewDefine::GetSkinName(ink->Color));
    KelvorFlyPfx::OnShow(data, info);
}

}  // namespace View::Effect::Pfx::Actions

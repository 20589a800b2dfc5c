/*
 * Darkens the screen for a set time and shows the guide's finger with the scale its request asks
 * for.
 */
#include "ui/effects/actions/GuidePfx.h"

#include "core/utils/TransformExtension.h"

namespace View::Effect::Pfx::Actions {

void BlackMaskPfx::Dress(const BlackMaskPfxData& times, const PfxInfo&) {
    constexpr float Dark = 0.8f;
    mask_->GetNode().SetActive(true);
    mask_->SetColor({0, 0, 0, 0});
    FadeTo(*mask_, Dark, times.FadeTime);
    // Starts early enough to be clear at Duration: with 3 and 0.5 it runs from 2.5 to 3.
    fade_ = FadeTo(*mask_, 0, times.FadeTime).SetDelay(times.Duration - times.FadeTime);
}

void BlackMaskPfx::End() {
    fade_.Kill();
    mask_->GetNode().SetActive(false);
}

void GuideFingerPfx::OnShow(PfxDataBase* data, PfxInfo&) {
    auto* look = dynamic_cast<GuideFingerPfxData*>(data);
    for (auto& hand : hand_) hand->SetActive(!look || !look->HandHide);
    if (look) Utils::TransformExtension::SetScaleXY(*mask_, look->ScaleX, look->ScaleY);
}

}  // namespace View::Effect::Pfx::Actions

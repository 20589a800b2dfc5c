/*
 * Shows the bomb's flight from its owner to the target, the burst there and the results of the
 * hits. All of them are timed from the arrival.
 */
#include "play/effects/EffectView.h"
#include "play/effects/RandomHexEffect.h"
#include "play/view/ElementView.h"

namespace Logic::Play::PlayEffect {

namespace {

constexpr float BombTime = 0.8f;
constexpr float BurstTime = 1.5f;

}  // namespace

float RandomHexEffect::ExecuteView(float delay) {
    if (!target_) return delay;
    // Read once, so that flight and burst share the same place.
    Vec3 target = GridView::Instance()->GetWorldPos(*target_);
    float arrival = ShowBuffFlight({PfxType::RandomBombFlyPfx, BombTime, 0}, *own_, index_, target, delay);
    ShowPfx(PfxType::RandomBombBrokenPfx, target, {.Duration = BurstTime, .DelayTime = arrival});
    float end = 0;
    for (const auto& [element, result] : results_) {
        end = std::max(end, ShowResult(*element, result, arrival, AddScoreReason::Destroy, ItemColor::None, arrival));
    }
    return end;
}

void RandomHexEffect::Break() {
    // Only a target that is not a plain bubble has its view broken here.
    if (!target_ || target_->IsSameElementType(Data::Play::ElementType::Color)) return;
    if (ElementView* view = GridView::Instance()->GetElement(*target_)) view->Break(false);
}

}  // namespace Logic::Play::PlayEffect

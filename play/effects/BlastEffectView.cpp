/*
 * Plays back the results that Execute has stored: the own element through ShowOwn, the others
 * through ShowWave.
 */
#include "play/effects/BlastEffect.h"
#include "play/effects/EffectView.h"

namespace Logic::Play::PlayEffect {

float ElementEffect::ShowOwn(float delay, std::function<void()> then) {
    if (!own_) return 0;
    return ShowResult(*own_, ownResult_, delay, AddScoreReason::Destroy, ItemColor::None, -1, std::move(then));
}

float BlastEffect::ExecuteView(float delay) {
    ShowOwn(delay);
    ShowWave(delay);
    return delay;
}

float BlastEffect::ShowWave(float delay, float secondsPerCell) {
    // Stays 0 without results, even if delay is greater, so callers must compare the two.
    float end = 0;
    for (const auto& [element, result] : results_) {
        // With delay 0.5 and 0.1 s per cell, three cells away starts at 0.8.
        float start = delay + secondsPerCell * element->HexPos.DistanceTo(own_->HexPos);
        end = std::max(end, ShowResult(*element, result, start, AddScoreReason::Destroy));
    }
    return end;
}

}  // namespace Logic::Play::PlayEffect

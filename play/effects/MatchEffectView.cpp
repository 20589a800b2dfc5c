/*
 * Shows a match at its place, or the elf's flight followed by what it did on arrival. The arrival
 * time serves as the delay for everything after the flight.
 */
#include "play/effects/EffectView.h"
#include "play/effects/MatchEffect.h"

namespace Logic::Play::PlayEffect {

using Data::Play::ElementType;

namespace {

constexpr float ElfTime = 0.5f;

}  // namespace

float MatchEffect::ExecuteView(float delay) {
    // Still false if the element was dead or one of its groups was not found.
    if (!hasRun_) return delay;
    bool isBubble = element_->IsSameElementType(ElementType::Color);
    return match_.Show(element_->HexPos, isBubble ? element_->Color : ItemColor::None, delay);
}

// A single hit brings no points.
float RandomOneEffect::ExecuteView(float delay) {
    if (!target_) return delay;
    float arrival = ShowFlight({PfxType::ElfFly, ElfTime}, delay);
    // With an inner effect results_ stays empty, as Execute returned before the hit.
    if (effect_) return effect_->ExecuteView(arrival);
    float end = arrival;
    for (const auto& [element, result] : results_) {
        end = std::max(end,
                       PlayViewManager::Instance()->DealEliminateResult(*element, result, arrival, ItemColor::None, {}, arrival));
    }
    return end;
}

}  // namespace Logic::Play::PlayEffect

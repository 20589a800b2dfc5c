/*
 * Collects the effects and delayed steps that a booster registers through Keep and After, so that
 * Break can stop both kinds.
 */
#include "play/effects/GameStartEffect.h"

#include "ui/effects/PfxManager.h"

namespace Logic::Play::PlayEffect {

void GameStartEffect::Keep(::Pool::Ref<View::Effect::Pfx::Base::PfxInfo> info) { shown_.push_back(std::move(info)); }

void GameStartEffect::After(float seconds, std::function<void()> step) { steps_.emplace_back(seconds, std::move(step)); }

// The lists stay filled here; Reset empties them.
void GameStartEffect::Break() {
    for (const auto& info : shown_) View::Effect::Pfx::PfxManager::Instance()->BreakEffect(info);
    for (Delay::DelayHandle& step : steps_) step.Kill();
}

void GameStartEffect::Reset() {
    shown_.clear();
    steps_.clear();
}

}  // namespace Logic::Play::PlayEffect

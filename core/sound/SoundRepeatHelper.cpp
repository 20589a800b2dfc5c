/*
 * Remembers when and at which pitch an effect last played, to refuse a quick repeat.
 */
#include "core/sound/SoundRepeatHelper.h"

#include "engine/time/Clock.h"

namespace Sound {
namespace {

constexpr double ShortestGap = 0.08;

}  // namespace

bool SoundRepeatHelper::CanRepeat(int index, PitchLevel pitchLevel) {
    if (!isCheckRepeat_) return true;
    double now = Engine::Clock::RealTime();
    auto [last, isFirst] = lastPlays_.try_emplace(index);
    // A refusal stores nothing, so a steady stream still sounds: tries at 0, 50 and 100 ms play at
    // 0 and 100.
    if (!isFirst && last->second.pitchLevel == pitchLevel && now - last->second.time < ShortestGap) return false;
    last->second = {now, pitchLevel};
    return true;
}

}  // namespace Sound

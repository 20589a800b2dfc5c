/*
 * Turns the time since the last pop into the next note: too close gives none, a short gap climbs,
 * a longer one begins anew.
 */
#include "core/sound/PopScale.h"

namespace Sound {
namespace {

constexpr double Together = 0.055, Pause = 0.3, Streak = 6;  // seconds
constexpr int Notes = 8, Beginnings = 3;
constexpr int Turn = 4;  // from the top it goes on here

}  // namespace

SoundIndex PopScale::Next(double now) {
    double gap = now - last_;
    // A refused pop leaves last_ alone: pops at 0, 0.03 and 0.06 seconds sound at 0 and 0.06.
    if (gap < Together) return SoundIndex::None;
    last_ = now;
    if (gap < Pause) {
        step_ = step_ + 1 < Notes ? step_ + 1 : Turn;
    } else {
        beginning_ = gap < Streak ? (beginning_ + 1) % Beginnings : 0;
        step_ = beginning_;
    }
    return static_cast<SoundIndex>(static_cast<int>(SoundIndex::ElementPop1) + step_);
}

}  // namespace Sound

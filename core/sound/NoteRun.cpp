/*
 * Chooses the note by the time since the last one that sounded.
 */
#include "core/sound/NoteRun.h"

namespace Sound {
namespace {

constexpr double Together = 0.055, Pause = 0.3, Streak = 6;  // seconds
constexpr std::size_t Beginnings = 3;

}  // namespace

SoundIndex NoteRun::Next(double now) {
    double gap = now - last_;
    // Silent notes leave last_ alone, so a dense stream still sounds every 0.055 seconds or so.
    if (gap < Together) return SoundIndex::None;
    last_ = now;
    if (gap < Pause) {
        step_ = step_ + 1 < notes_.size() ? step_ + 1 : turn_;
    } else {
        beginning_ = gap < Streak ? (beginning_ + 1) % Beginnings : 0;
        step_ = beginning_;
    }
    return notes_[step_];
}

}  // namespace Sound

#include "core/sound/PopScale.h"

#include <algorithm>

namespace Sound {
namespace {

constexpr double Together = 0.025, Pause = 0.3;  // seconds
constexpr int Lowest = static_cast<int>(SoundIndex::ElementPop1), Highest = static_cast<int>(SoundIndex::ElementPop8);

}  // namespace

SoundIndex PopScale::Next(double now) {
    double gap = now - last_;
    if (gap < Together) return SoundIndex::None;
    last_ = now;
    step_ = gap < Pause ? step_ + 1 : 0;
    return static_cast<SoundIndex>(std::min(Lowest + step_, Highest));
}

}  // namespace Sound

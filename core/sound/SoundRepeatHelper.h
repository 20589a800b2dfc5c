#pragma once

#include <unordered_map>

#include "core/sound/PitchLevel.h"

namespace Sound {

// Many bubbles that pop together sound once: the same effect at the same pitch is
// refused for 80 ms.
class SoundRepeatHelper {
public:
    void SetCheckRepeat(bool isEnable) { isCheckRepeat_ = isEnable; }
    bool CanRepeat(int index, PitchLevel pitchLevel);

private:
    struct Play {
        double time = 0;
        PitchLevel pitchLevel{};
    };
    std::unordered_map<int, Play> lastPlays_;
    bool isCheckRepeat_ = true;
};

}  // namespace Sound

#pragma once

#include "core/sound/SoundIndex.h"

namespace Sound {

// Bubbles that pop one after another play a rising scale, and from its top its upper
// half again. After a pause it starts at the bottom, or a step higher than before when
// shot follows shot. Each note is a sound of its own, because the pitch of the channel
// would bend everything else that rings.
class PopScale {
public:
    // The note of a pop at this time, in seconds. None for one that comes together with the last.
    SoundIndex Next(double now);

private:
    int beginning_ = 0, step_ = 0;
    double last_ = -60;  // seconds; long ago
};

}  // namespace Sound

#pragma once

#include "core/delay/DelayViewManager.h"

namespace UI::SpecialOffer {

// A second of sleigh bells, over softer music.
class OfferJingle {
public:
    void Play();
    void Stop();  // may come early, or twice

private:
    ::Pool::Ref<Delay::DelayEntity> end_;
    int endUid_ = 0;
    bool isPlaying_ = false;
    bool hasFadedMusic_ = false;
};

}  // namespace UI::SpecialOffer

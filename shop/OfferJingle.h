#pragma once

#include "core/delay/DelayHandle.h"

namespace UI::SpecialOffer {

// A second of sleigh bells, over softer music.
class OfferJingle {
public:
    void Play();
    void Stop();  // may come early, or twice

private:
    Delay::DelayHandle end_;
    bool isPlaying_ = false;
    bool hasFadedMusic_ = false;
};

}  // namespace UI::SpecialOffer

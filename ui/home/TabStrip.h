#pragma once

#include "engine/base/Math.h"

namespace UI::GameNavigation {

// Where the strip of tab pages stands: a blank page, the tabs, and another blank page, side
// by side. The strip hangs on the left edge of the screen; all lengths are canvas units.
class TabStrip {
public:
    TabStrip(int tabs, float width, float startX) : tabs_(tabs), width_(width), startX_(startX) {}

    float RestPosition(int tab) const;  // with that tab in the middle of the screen
    float PlaceAt(float x) const;       // what is in the middle then: 1.5 lies between tabs 1 and 2
    int NearestTab(float x) const;      // also beyond the first and the last
    // Where the strip comes when a finger pulls it to x: past the outer tabs it lags behind.
    float Follow(float x) const;

private:
    int tabs_;
    float width_;   // of the screen
    float startX_;  // of the strip, as the template has it
};

}  // namespace UI::GameNavigation

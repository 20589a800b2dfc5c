#pragma once

#include "engine/base/Math.h"

namespace Engine {

// The screen that the game believes it has. Fixed for the whole run: the window
// may have any size and scales the picture.
struct ScreenProfile {
    int width = 1080;
    int height = 1920;
    Rect safeArea{0, 0, 1080, 1920};  // pixels, from the lower left
    float dotsPerInch = 420;

    template <class V>
    void Fields(V& v) {
        v("width", width);
        v("height", height);
        v("safeArea", safeArea);
        v("dotsPerInch", dotsPerInch);
    }
};

class Screen {
public:
    static const ScreenProfile& Profile();
    static void SetProfile(const ScreenProfile& profile);  // before the first scene

    // What the game asked for; changes nothing but the answer.
    static IntPair Resolution();
    static void SetResolution(IntPair resolution);
};

}  // namespace Engine

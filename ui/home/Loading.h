#pragma once

namespace UI::Loading {

// The screen that covers everything until the game, or the first level, is ready.
class Loading {
public:
    static bool CanClose() { return false; }  // it is there
    static void Close() {}
};

}  // namespace UI::Loading

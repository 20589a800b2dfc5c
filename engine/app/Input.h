#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Math.h"

namespace Engine {

// The one finger, or the mouse in its place. The position is in pixels of the
// screen profile from the lower left; it stays valid between touches.
struct Pointer {
    bool down = false;  // went down in this frame
    bool held = false;  // is down, also in the frame it went down
    bool up = false;    // was let go in this frame; no longer held without it, it was lost and meant nothing
    Vec2 position;
    float wheel = 0;       // notches in this frame, to what comes next
    bool ignored = false;  // widgets should let this touch pass
};

enum class Key { Back, K, F1, Enter, Backspace, Delete, Left, Right, Home, End, Count };
Key KeyByName(std::string_view name);  // "back", "k", "enter"...; unknown: Count

// What came in since the last frame.
struct InputFrame {
    Pointer pointer;
    bool keys[static_cast<int>(Key::Count)] = {};  // went down in this frame
    std::string text;                              // typed letters, UTF-8
};

// Where touches and keys come from: the window, or a test.
class InputSource {
public:
    virtual ~InputSource() = default;
    virtual InputFrame Read() = 0;  // once a frame
};

class Input {
public:
    static const Pointer& GetPointer();
    static bool WentDown(Key key);
    // Keys and letters of this frame, for the text field that is being edited. Nobody else sees them then.
    static InputFrame TakeKeys();

    // For the frame loop, and for tests that put a finger of their own in place.
    static void SetSource(std::unique_ptr<InputSource> source);
    static InputSource* Source();
    static void Update();
    static void JoinFrame();
};

}  // namespace Engine

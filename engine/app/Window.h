#pragma once

#include <string>

#include "engine/base/Math.h"
#include "engine/draw/Texture.h"

namespace Engine {

struct WindowSettings {
    std::string title;
    std::string icon{};  // an atlas of one picture
    // Of an unseen one. Another opens in this shape and as large as suits the display; the player may
    // change it, and the picture keeps its shape, with bars.
    IntPair size{540, 960};
};

// The one window with its OpenGL context, and what the player does in it. Once
// open it takes its places in the frame by itself: events first, drawing last.
// Another window that takes the focus ends the touch of this one, and the click
// that comes back to it is none for the game. Without the focus it holds the frames
// back a little, and minimised it lets the program sleep until something happens.
// With SDL_VIDEODRIVER=offscreen the same renderer works without a display; a
// frame is then painted only when somebody asks for the picture.
class Window {
public:
    static void Open(const WindowSettings& settings);  // throws std::runtime_error; an open one stays as it is
    static bool IsOpen();
    static bool HasFocus();  // also without a window

    // The scene as it was drawn last, in any size.
    static Pixels Picture(IntPair size);
    static void SavePicture(const std::string& path, IntPair size);  // PNG; throws when it cannot be written
};

}  // namespace Engine

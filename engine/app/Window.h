#pragma once

#include <memory>
#include <string>

#include "engine/app/Input.h"
#include "engine/base/Math.h"
#include "engine/draw/Texture.h"

namespace Engine {

struct WindowSettings {
    std::string title;
    IntPair size{540, 960};  // the player may change it; the picture keeps its shape, with bars
};

// The window, its OpenGL context and what the player does in it. With
// SDL_VIDEODRIVER=offscreen the same renderer draws without a display.
class Window {
public:
    static std::unique_ptr<Window> Open(const WindowSettings& settings);  // throws std::runtime_error
    ~Window();

    struct Notices {
        bool quit = false;
        bool paused = false;   // minimised since the last call
        bool resumed = false;  // shown again
    };
    // Takes the window's events. Its touches and keys are then read by Input::Update.
    Notices TakeEvents();

    // Draws the scene as it stands and shows it.
    void Draw();
    // The picture drawn last, without the bars.
    Pixels Picture() const;
    bool SavePicture(const std::string& path) const;  // PNG

private:
    Window();
    struct Parts;
    std::unique_ptr<Parts> parts_;
};

}  // namespace Engine

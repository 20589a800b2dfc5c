#pragma once

#include <cstddef>
#include <optional>

#include "engine/draw/DrawList.h"

namespace Game {

// Takes frames by hand and tells what the game itself needs for them: processor time of this
// thread, without what the renderer does with the triangles. What other programs do doesn't count.
// There must be a window.
class TimedFrame {
public:
    void Begin();                            // what comes now belongs to the next frame
    double Step(float seconds = 1.0f / 60);  // milliseconds
    std::size_t DrawCalls();

private:
    Engine::DrawFrame frame_;
    std::optional<double> start_;
};

}  // namespace Game

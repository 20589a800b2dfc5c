#pragma once

#include "engine/draw/DrawList.h"

namespace Engine {

// Sends finished triangles to the graphics card. Needs a current OpenGL ES 3.0
// context for as long as it lives. One shader source serves everything; what a
// batch doesn't need is left out of its program.
class Painter {
public:
    Painter();
    ~Painter();
    Painter(const Painter&) = delete;
    Painter& operator=(const Painter&) = delete;

    // Shows `view`, a part of the world, in a rectangle of pixels counted from the
    // lower left of what is bound for drawing. The rest becomes black.
    void Paint(const DrawFrame& frame, const Rect& view, const Rect& pixels);

private:
    struct Program;
    const Program& ProgramFor(const DrawBatch& batch);
    void UseLook(const Program& program, const DrawBatch& batch);

    std::vector<Program> programs_;  // by what they can do
    unsigned vertexArray_ = 0;
    unsigned vertexBuffer_ = 0;
    unsigned indexBuffer_ = 0;
};

}  // namespace Engine

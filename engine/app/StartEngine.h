#pragma once

namespace Engine {

// Gives every part of the engine its place in the frame and makes its component
// classes known to templates. Once, before the first scene. The window and the
// resources are opened by the program, which knows what it needs.
void StartEngine();

}  // namespace Engine

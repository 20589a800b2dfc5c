#pragma once

namespace Engine {

// Makes what draws in the world, and labels, known to templates. Called at start.
void RegisterDrawClasses();

}  // namespace Engine

#pragma once

namespace Engine {

// Makes the players of clips and puppets known to templates. Called at start.
void RegisterMotionClasses();

}  // namespace Engine

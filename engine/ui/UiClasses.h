#pragma once

namespace Engine {

// Makes the components of this folder known to templates. Called at start.
void RegisterUiClasses();

}  // namespace Engine

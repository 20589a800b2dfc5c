#pragma once

namespace Platform {

// Makes the components of this folder known to templates. Called at start.
void RegisterClasses();

}  // namespace Platform

#pragma once

namespace UI {

// Makes the pages and components of this folder known to templates.
void RegisterToolClasses();

}  // namespace UI

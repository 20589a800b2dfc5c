#pragma once

namespace UI {

// Makes the pages and components of the events known to templates.
void RegisterEventClasses();

}  // namespace UI

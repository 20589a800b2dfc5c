#pragma once

namespace UI {

// Makes the labels and widgets of this folder known to templates.
void RegisterFrameworkClasses();

}  // namespace UI

#pragma once

namespace Engine {

// Makes the components of pages known to templates, and gives touches and layout
// their places in the frame. Once, at start.
void StartUi();

}  // namespace Engine

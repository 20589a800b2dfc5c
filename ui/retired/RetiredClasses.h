#pragma once

namespace UI {

// Makes the pages of this folder known. Nothing in the game opens them: newer ones have taken
// their places. They still work.
void RegisterRetiredClasses();

}  // namespace UI

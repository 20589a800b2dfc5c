#pragma once

namespace Logic {

// Makes every component class of the game known to templates: for the game itself,
// for tools that show its content, and for tests. Called once the engine has started.
void RegisterGameClasses();

}  // namespace Logic

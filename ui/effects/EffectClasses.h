#pragma once

namespace View::Effect {

// Makes the code of effects known to their templates. Called at start.
void RegisterEffectClasses();

}  // namespace View::Effect

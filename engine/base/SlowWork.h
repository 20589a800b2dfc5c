#pragma once

#include <string_view>

#include "engine/base/Signal.h"

namespace Engine {

// Told of work that may hold up a frame, such as reading a file or making a texture on
// the graphics card: for tests that make sure it is done while the game loads.
inline Signal<std::string_view> OnSlowWork;

}  // namespace Engine

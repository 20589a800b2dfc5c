#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

// What tests and scenarios ask about the board on the screen.
namespace View::Play {

// Rules run ahead and pictures follow with all sorts of delays, but once the board is
// at rest both must agree: every element in sight is shown in its cell, in its colour
// and with all that it carries, and nothing else is. Answers with a sentence for
// whatever is not so.
std::vector<std::string> CompareViewsWithRules();

// A touch, from the launcher, whose shot lands beside an element with a view of that name, or one on it.
std::optional<Engine::Vec2> FindAimBeside(std::string_view name);

}  // namespace View::Play

#pragma once

#include <string>

namespace Varnholt::Orvik::ABTest::Runtime {

// Earlier versions of the library kept the player's group in the game's own preferences and in
// a file beside them. Takes both away and answers what they held, as the present library reads
// it; without them an empty text.
std::string TakeOlderGroup();

}  // namespace Varnholt::Orvik::ABTest::Runtime

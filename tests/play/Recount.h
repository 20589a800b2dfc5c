#pragma once

#include <string>

namespace PlayTest {

// Compares what the board keeps up to date with a slow count from its cells: places,
// lowest row, colour groups, and the lists and sets of special elements. Says what
// is wrong first, or nothing. Holds after every command.
std::string BoardFault();

// The same for what is only right once a turn has ended: clusters, all of which
// have a hold, and the colours in view.
std::string TurnFault();

}  // namespace PlayTest

#pragma once

namespace Game {

// Every main level below that one is won with all its stars, as if it had just been played; then the way
// home begins. Throws when there is no such level.
void WinLevelsBelow(int goal);

}  // namespace Game

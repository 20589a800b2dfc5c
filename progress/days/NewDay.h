#pragma once

namespace Handler {

// What the rules begin a day of play with. A start of the game calls it, and a game that was left open over
// midnight once the player is on the map: nobody has to start it anew to live the next day.
void BeginDay();

}  // namespace Handler

#pragma once

// The rows of the board that a rule looks at.
namespace Logic::Play {

struct Rows {
    int Min = 0, Max = 0;  // both included
};
Rows RowsInSight();                 // from the lowest one in play up to the top of the screen
Rows RowsInReach(int screens = 1);  // from the lowest element up, as they will be in sight once the board has scrolled

}  // namespace Logic::Play

#pragma once

#include "analytics/AnalyzeMgr.h"

namespace Logic::Play {

// What every end of a game adds to the player's counters and sends as reports.
class GameEndReport {
public:
    using Outcome = Platform::Analyze::GameEnd::TypeEnum;

    static void Send(Outcome outcome, int stars = 0, int coins = 0);
    static int StarsOfScore();  // what the score so far is worth
};

}  // namespace Logic::Play

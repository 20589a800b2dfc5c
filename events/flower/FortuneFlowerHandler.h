#pragma once

#include "events/flower/FortuneFlowerDataManager.h"

namespace Handler {

// How the flower of the event grows.
class FortuneFlowerHandler {
public:
    static void EnterGame();  // also with another save
    static bool IsReachMaxLevel();
    // Produces the rewards that are due. It bears none yet.
    static void RefreshTime() {}
    static void DealGameEndWin(int drops);  // collected in a won level
};

}  // namespace Handler

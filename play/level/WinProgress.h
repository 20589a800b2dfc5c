#pragma once

#include "ui/framework/PageArgs.h"

namespace Logic::Play {

// What a won main level means for the player, and for daily tasks, running events and offers.
class WinProgress {
public:
    // The player's stars and coins, and the stars of the level, before and after.
    struct Result {
        int OldTotalStar, NewTotalStar, OldCoin, NewCoin, OldStar, NewStar;
        UI::PageArgs ToPage() const { return {OldTotalStar, NewTotalStar, OldCoin, NewCoin, OldStar, NewStar}; }
    };
    static Result Finish();  // ends the game and moves the player on

    static void UpdateTasks(int movesLeft, int newStars);
    static void UpdateEvents();
    static void UpdateOffers();
};

}  // namespace Logic::Play

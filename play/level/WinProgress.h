#pragma once

namespace Logic::Play {

// What a won main level means for daily tasks, running events and offers.
class WinProgress {
public:
    static void UpdateTasks(int movesLeft, int newStars);
    static void UpdateEvents();
    static void UpdateOffers();
};

}  // namespace Logic::Play

#pragma once

#include <string>

#include "autoplay/Dice.h"
#include "autoplay/life/Diary.h"

namespace Game {

// What happens around the person: when there is time for the game again, whether there is
// a network, how advertisements and purchases end, and what the phone takes for the time.
// The same sitting of the same life finds the same world.
class World {
public:
    World(Diary& diary, std::string folder) : diary_(diary), folder_(std::move(folder)) {}

    // From the end of a sitting to the next one, which may be with another phone; false when the life is over. A game
    // that was left open may lie there for days.
    bool PassTime(bool isLeftOpen);
    Engine::DateTime PhoneTime() const;  // as it will be then
    // The phone as that sitting finds it, also for a game that is still to be started.
    void Arrange();

private:
    const char* Outcome(std::initializer_list<std::pair<const char*, int>> lots);  // with their percentages

    Diary& diary_;
    std::string folder_;  // of the life
    Dice dice_;
};

}  // namespace Game

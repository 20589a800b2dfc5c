#pragma once

#include <string>

#include "autoplay/life/Diary.h"

namespace Game {

// What each day brings to who just plays: it counts, new quests come, with a chest that can be earned, and the daily
// challenge invites him, whose medals he collects. It is the same whether he starts the game in the morning or never
// closes it.
class Harvest {
public:
    explicit Harvest(Diary& diary);
    ~Harvest();

    void Count();  // in the evening, after some levels

private:
    void Hear(const std::string& report);  // all that the game tells its makers

    Diary& diary_;
};

}  // namespace Game

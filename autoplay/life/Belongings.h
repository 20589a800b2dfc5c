#pragma once

#include <string>

#include "autoplay/life/Diary.h"
#include "engine/base/OrderedMap.h"

namespace Store {
class StoreRoot;
}

namespace Game {

// What the screen has shown as the player's, in numbers: things, won games, the way into an event. Whoever ends the
// game at any moment finds all of it again; only the level in play may be lost.
class Belongings {
public:
    void Watch();                // each frame
    void Compare(Diary& diary);  // with the save on the disk, which takes the place of the one in play

private:
    using Numbers = Engine::OrderedMap<std::string, int>;
    static Numbers Count(const Store::StoreRoot& save);
    static Numbers CountShown();  // the save in play, and the wheel that is open
    static Numbers Lower(const Numbers& one, const Numbers& other);

    Numbers last_, safe_;         // a second ago; what was there for so long
    const void* save_ = nullptr;  // that they belong to
    double nextLook_ = 0;         // in game time
};

}  // namespace Game

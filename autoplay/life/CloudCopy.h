#pragma once

#include "autoplay/life/Diary.h"

namespace Game {

// Watches over the save that lies with the player's account. It follows what he wins, and another one takes its place
// only when he was asked which of them he is, and has answered.
class CloudCopy {
public:
    explicit CloudCopy(Diary& diary) : diary_(diary) {}

    void Watch();    // each frame
    void Compare();  // while the map is at rest, and when the game has ended

private:
    void CompareAge(Diary::Copy& now, const Diary::Copy* before);

    Diary& diary_;
    bool isAsking_ = false;
    const void* save_ = nullptr;  // in play
    Diary::Copy mine_;            // what a copy of it would be
};

}  // namespace Game

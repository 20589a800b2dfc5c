#pragma once

#include <string>
#include <vector>

#include "autoplay/life/Diary.h"

namespace Game {

// Keeps accounts for the person, past all rules: what the save gained, what a page showed as
// a reward, what was paid. Whatever is shown must have come in, and only once.
class Books {
public:
    explicit Books(Diary& diary) : diary_(diary) {}

    void Watch();    // each frame
    void Balance();  // while the map is at rest

private:
    struct Item {
        int id, count;
        friend auto operator<=>(const Item&, const Item&) = default;
    };

    void Open();                            // with what is there already
    static std::vector<Item> ReadReward();  // from the page that shows one
    void Compare(const std::vector<Item>& shown);

    Diary& diary_;
    std::vector<Item> owned_;
    std::vector<Item> shown_;  // while the page is open
};

}  // namespace Game

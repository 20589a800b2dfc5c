#pragma once

#include <string>
#include <vector>

#include "autoplay/life/Belongings.h"
#include "autoplay/life/CloudCopy.h"
#include "autoplay/life/Diary.h"
#include "autoplay/life/Receipts.h"

namespace Game {

// Keeps accounts for the person, past all rules: what the save gained, what the game reported
// as a reward, what a page showed as one, what was paid. All of it must agree: what comes in is
// reported, what is shown has come in, and what has a page is shown once for each time it came.
class Books {
public:
    explicit Books(Diary& diary);
    ~Books();

    void Watch();    // each frame
    void Balance();  // while the map is at rest
    void Close();    // when the game has ended, by whom ever

private:
    struct Item {
        int id, count;
        friend auto operator<=>(const Item&, const Item&) = default;
    };

    void Open();                           // with what is there already
    void Hear(const std::string& report);  // all that the game tells its makers
    void Enter(Item& item, int count);
    static std::vector<Item> ReadReward();  // from the page that shows one
    void Compare(const std::vector<Item>& shown);
    void CheckPrices();
    void WatchBoard();

    Diary& diary_;
    Receipts receipts_;
    CloudCopy copy_;
    Belongings belongings_;
    const void* save_ = nullptr;  // the one that owned_ was read from
    std::vector<Item> owned_;
    std::vector<Diary::Gain> reported_;  // since the last frame
    std::vector<Item> shown_;            // while the page is open

    // Coins that popped on the board in play, and those that the player had; when they must have come together.
    int popped_ = 0, purse_ = 0;
    double payday_ = 0;
    double lastTrue_ = 0;  // when no dialog showed more than there is; in game time
};

}  // namespace Game

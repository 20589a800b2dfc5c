#pragma once

namespace Logic::Play {

// Coins spent during a level come out of two counts: what the player has, and what
// the display shows while coins still fly to it. Both must cover a price.
class PlayCoins {
public:
    static bool CanPay(int price);
    static void Pay(int price);
};

}  // namespace Logic::Play

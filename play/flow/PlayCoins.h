#pragma once

namespace Logic::Play {

// Coins spent during a level. Reports count them, and counters show what is left.
class PlayCoins {
public:
    static bool CanPay(int price);
    static void Pay(int price);
};

}  // namespace Logic::Play

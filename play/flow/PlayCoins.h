#pragma once

namespace Logic::Play {

// Coins spent during a level. Reports count them.
class PlayCoins {
public:
    static bool CanPay(int price);
    static void Pay(int price);
};

}  // namespace Logic::Play

#pragma once

#include "progress/booster/BoosterDataDefine.h"

namespace Handler {

// The boosters chosen for the next level. PlayHandler adds them.
class BoosterHandler {
public:
    static constexpr int SoldTogether = 3;

    static void ClearBoosterUseList();  // the level's dialog was closed without playing
    static void RemoveBooster(Data::Booster::BoosterDataDefine::GameStartEffect booster);
    static void OnPlayUseBooster();  // pays for them
    // So many of its item for coins. False when nothing was bought: the coins are short, or the bag refuses it.
    static bool BuyBoosterByCoin(Data::Booster::BoosterDataDefine::GameStartEffect booster, int price);
};

}  // namespace Handler

/*
 * Saves the friends' treasure offer: the round, how much was claimed and bought, and which guides
 * were shown.
 */
#pragma once

#include "core/store/Record.h"

namespace Store {

struct FriendsTreasureData : Record<FriendsTreasureData> {
    int Round = 0, HasClaimCount = 0, HasBuyCount = 0;
    bool HasGuideTodayBackHome = false, HasGuideTodayEnterGame = false, HasShowFingerGuide = false;
    FIELDS(Round, HasClaimCount, HasBuyCount, HasGuideTodayBackHome, HasGuideTodayEnterGame, HasShowFingerGuide)
};

}  // namespace Store

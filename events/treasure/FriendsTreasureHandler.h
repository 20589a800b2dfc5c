#pragma once

#include "core/store/StoreRoot.h"

namespace Handler {

// When the friends' treasure shows itself.
class FriendsTreasureHandler {
public:
    // With the eighth main level won on a day, once.
    static bool CanGuideForDayWinCount() {
        const auto& save = *Store::StoreRoot::Inst;
        return save.Analyze.PlayMainWinCountDay == 8 && !save.FriendsTreasure.HasGuideTodayBackHome;
    }
};

}  // namespace Handler

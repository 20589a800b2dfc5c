#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/store/Record.h"

namespace Store {

// The daily sign-in, the name in the weekly contest, the tip of the loading screen.
struct OtherData : Record<OtherData> {
    int SignDay = 0;
    bool CanSign = false;
    std::optional<std::vector<int>> SignCoinCountList;
    std::optional<std::vector<bool>> SignCoinReachMax;
    std::string UserName;
    int CurLoadingTipID = 0;
    FIELDS(SignDay, CanSign, SignCoinCountList, SignCoinReachMax, UserName, CurLoadingTipID)

    void Reset() {
        *this = {};
        SignDay = -1;
        CanSign = true;
        SignCoinCountList.emplace();
        SignCoinReachMax.emplace();
    }
};

}  // namespace Store

/*
 * Remembers whether the player has rated, and how often the request was shown.
 */
#pragma once

#include "core/store/Record.h"

namespace Store {

struct RateUsData : Record<RateUsData> {
    bool HasCommitRateUs = false;
    int ShowRateUsCount = 0;
    FIELDS(HasCommitRateUs, ShowRateUsCount)
};

}  // namespace Store

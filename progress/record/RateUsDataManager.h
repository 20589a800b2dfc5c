#pragma once

#include "core/store/StoreRoot.h"
#include "core/store/records/RateUsData.h"
#include "core/utils/Singleton.h"

namespace Data::RateUs {

// Whether the player has rated the game. Then nobody asks again.
class RateUsDataManager : public Utils::Singleton<RateUsDataManager> {
public:
    bool ShowRateUs = false;  // the question is due; not saved

    bool HasCommitRateUs() const { return Store::StoreRoot::Inst->RateUs.HasCommitRateUs; }
    void FinishRateUs() { Store::StoreRoot::Inst->RateUs.HasCommitRateUs = true; }
};

}  // namespace Data::RateUs

/*
 * Ties the flower event's data and icon to the round sequence that RoundActivity drives through
 * these overrides.
 */
#pragma once

#include "events/activity/cases/RoundActivity.h"

namespace Logic::Activity::Case {

class FortuneFlowerActivity final : public RoundActivity {
public:
    FortuneFlowerActivity() : RoundActivity(ActivityType::FortuneFlower) {}

protected:
    bool Enter(OneActivityData& event, bool isFirst) override;
    void Stop() override;
    void Leave() override;
};

}  // namespace Logic::Activity::Case

/*
 * Ties the race to the round sequence of RoundActivity, and adds a prize that delays leaving and a
 * turn to finish before removal.
 */
#pragma once

#include "events/activity/cases/RoundActivity.h"

namespace Logic::Activity::Case {

class RaceActivity final : public RoundActivity {
public:
    RaceActivity() : RoundActivity(ActivityType::Race) {}

protected:
    bool Enter(OneActivityData& event, bool isFirst) override;
    void Stop() override;
    bool OwesPrize() const override;
    void Leave() override;
    void RemoveRecords(OneActivityData& event) override;
};

}  // namespace Logic::Activity::Case

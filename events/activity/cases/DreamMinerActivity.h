/*
 * Ties the dream miner's data and icon to the round sequence that RoundActivity drives through
 * these overrides.
 */
#pragma once

#include "events/activity/cases/RoundActivity.h"

namespace Logic::Activity::Case {

class DreamMinerActivity final : public RoundActivity {
public:
    DreamMinerActivity() : RoundActivity(ActivityType::DreamMiner) {}

protected:
    bool Enter(OneActivityData& event, bool isFirst) override;
    void Stop() override;
    void Leave() override;
};

}  // namespace Logic::Activity::Case

/*
 * Ties the jigsaw's data and icon to the round sequence that RoundActivity drives through these
 * overrides.
 */
#pragma once

#include "events/activity/cases/RoundActivity.h"

namespace Logic::Activity::Case {

class JigsawPuzzleActivity final : public RoundActivity {
public:
    JigsawPuzzleActivity() : RoundActivity(ActivityType::JigsawPuzzle) {}

protected:
    bool Enter(OneActivityData& event, bool isFirst) override;
    void Stop() override;
    void Leave() override;
};

}  // namespace Logic::Activity::Case

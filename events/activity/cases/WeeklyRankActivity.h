#pragma once

#include "events/activity/ActivityBase.h"

namespace Logic::Activity::Case {

// The contest, from Sunday to Saturday. Its week ends when the player has seen the result.
class WeeklyRankActivity final : public ActivityBase {
public:
    ActivityRef FindWait() override;
    void CheckStartGuide(OneActivityData& event) override;
    void CheckEndGuide(OneActivityData& event, bool init) override;

protected:
    bool Enter(OneActivityData& event, bool isFirst) override;
};

}  // namespace Logic::Activity::Case

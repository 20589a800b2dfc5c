#pragma once

#include "events/activity/ActivityBase.h"

namespace Logic::Activity::Case {

// Comes once to each player, as soon as it is open to him.
class FriendsTreasureActivity final : public ActivityBase {
public:
    ActivityRef FindWait() override;
    void CheckStartGuide(OneActivityData& event) override;
    void CheckEndGuide(OneActivityData& event, bool init) override;
    void Forget() override;  // it comes again

protected:
    bool Enter(OneActivityData& event, bool isFirst) override;
};

}  // namespace Logic::Activity::Case

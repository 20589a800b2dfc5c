#pragma once

#include "events/activity/ActivityBase.h"

namespace Logic::Activity::Case {

// Some hours on some days of the week.
class MagicGiftActivity final : public ActivityBase {
public:
    ActivityRef FindWait() override;
    void CheckStartGuide(OneActivityData& event) override;
    void CheckEndGuide(OneActivityData& event, bool init) override;

protected:
    bool Enter(OneActivityData& event, bool isFirst) override;
};

}  // namespace Logic::Activity::Case

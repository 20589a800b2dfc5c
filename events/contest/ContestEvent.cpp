#include "core/config/EventTables.h"
#include "events/activity/LiveEvent.h"

namespace Data::Activity {

// It has a tab of the home screens to itself.
extern const LiveEvent WeeklyRankEvent{
    .Type = ActivityType::WeeklyRank,
    .UnlockLevel = UnlockLevelOf<Config::ConfWeeklyRankCommon>,
};

}  // namespace Data::Activity

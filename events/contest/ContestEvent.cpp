#include "core/config/EventTables.h"
#include "events/activity/LiveEvent.h"
#include "events/contest/WeeklyRankDataManager.h"

namespace Data::Activity {

// It has a tab of the home screens to itself.
extern const LiveEvent WeeklyRankEvent{
    .Type = ActivityType::WeeklyRank,
    .HasManager = IsMade<WeeklyRank::WeeklyRankDataManager>,
    .UnlockLevel = UnlockLevelOf<Config::ConfWeeklyRankCommon>,
};

}  // namespace Data::Activity

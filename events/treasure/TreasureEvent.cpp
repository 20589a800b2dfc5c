#include "core/config/EventTables.h"
#include "events/activity/LiveEvent.h"
#include "events/treasure/FriendsTreasureDataManager.h"

namespace Data::Activity {

// Whoever sees it takes part: it has no start page, and nothing to collect.
extern const LiveEvent FriendsTreasureEvent{
    .Type = ActivityType::FriendsTreasure,
    .HasManager = IsMade<FriendsTreasure::FriendsTreasureDataManager>,
    .UnlockLevel = UnlockLevelOf<Config::ConfFriendsTreasureCommon>,
    .Icon = UI::GameLevel::IconType::FriendsTreasure,
    .ShowIcon = Message::MessageCmd::ShowFriendsTreasureIconOnActivityStart,
};

}  // namespace Data::Activity

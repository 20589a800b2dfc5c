#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/OrderedMap.h"

// What the phone shows while the player is away. Every list is made anew, for the time that
// it is now, each time the game goes to the background.
namespace Platform::Push {

enum class DisturbType { None, Today, TwentyFourHours };  // how far apart the phone keeps notifications of a kind

struct NotificationContentData {
    std::string title, content;
    std::optional<std::string> largeIcon, contentImage;
    FIELDS(title, content, largeIcon, contentImage)
};

// As the phone's library reads it.
struct NotificationData {
    std::string id;
    std::int64_t alarmTime = 0;  // Unix milliseconds
    bool isRepeat = false;
    std::int64_t repeatInterval = 1;                                      // milliseconds
    Engine::OrderedMap<std::string, NotificationContentData> contentMap;  // by the key of the text
    Engine::OrderedMap<std::string, std::string> extension;               // comes back when it is tapped
    DisturbType disturbType = DisturbType::None;
    FIELDS(id, alarmTime, isRepeat, repeatInterval, contentMap, extension, disturbType)
};

// The extras tell which kind was tapped.
struct PushDefine {
    static constexpr const char *CommonKey = "CommonKey", *CommonValue = "CommonValue", *RankKey = "RankKey",
                                *RankValue = "RankValue", *FriendsShipKey = "FriendsShipKey",
                                *FriendsShipValue = "FriendsShipValue";
};

using Notifications = std::vector<NotificationData>;

Notifications WeeklyReminders();    // by the table of rules
Notifications ContestReminders();   // which place the player will hold if he stays away
Notifications TreasureReminders();  // of the friends' treasure

}  // namespace Platform::Push

#pragma once

#include "core/utils/Singleton.h"

namespace Platform::Notification {

// The phone's older library of notifications. The game only hears from it which one the player
// has tapped, and reports that.
class NotificationManager : public Utils::Singleton<NotificationManager> {
public:
    void Init();

private:
    static void CancelNotifications();
};

}  // namespace Platform::Notification

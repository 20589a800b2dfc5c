#pragma once

#include "core/utils/Singleton.h"

namespace Platform::Notification {

// Plans what the phone shows while the player is away. It plans nothing yet.
class NotificationManager : public Utils::Singleton<NotificationManager> {};

}  // namespace Platform::Notification

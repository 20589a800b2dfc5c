#pragma once

#include <string>
#include <string_view>

#include "engine/base/OrderedMap.h"

namespace Platform::Push {

enum class RequestPermissionType { System = 1, SystemAndSetting, Setting };

// Whether the game may write to a player who is away, and that it does.
class PushMgr {
public:
    static void Create(bool isActive);
    static void SetPushActive(bool isActive);  // the phone hears of it from Create on

    // Asks the player unless it is allowed already; with `checkSDKLimit` only on systems that know the question.
    static void CheckPermission(RequestPermissionType type, std::string_view position, bool checkSDKLimit);

    static bool IsPermissionEnabled();
    // The question can be asked: it is not allowed yet, and, if that counts, the system knows it.
    static bool CanOpenGuide(bool checkSDKLimit = true);

    // What came with the notification that the player has opened the game by.
    static const Engine::OrderedMap<std::string, std::string>& GetPushClickInfo();

    // The phone has notifications only while the game is in the background: each pause plans them anew.
    static void DoApplicationPause(bool paused);
    static void ScheduleAllNotify();
    static void CleanupAllNotify();
};

}  // namespace Platform::Push

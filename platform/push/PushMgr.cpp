/*
 * Drives the push library on the phone: it starts it, asks for permission, keeps what a tapped
 * notification carried and plans reminders when the game is paused. Two flags steer this:
 * isCreated holds back most calls until Create has run, and isActive remembers whether push is
 * wanted.
 */
#include "platform/push/PushMgr.h"

#include "analytics/OvexMgr.h"
#include "core/log/Log.h"
#include "device/Calls.h"
#include "device/Listener.h"
#include "engine/files/JsonFields.h"
#include "platform/device/DeviceDefine.h"
#include "platform/push/Reminders.h"

namespace Platform::Push {
namespace {

constexpr const char* Library = "com.varnholt.orvik.push.PushOrvikHelper";
// Android 13, the first version that asks the player for permission to notify.
constexpr int FirstLevelThatAsks = 33;

bool isCreated = false;
bool isActive = true;

Engine::OrderedMap<std::string, std::string> pushExtensionDic;

void OnClickPush(const std::string& extras) {
    pushExtensionDic = {};
    try {
        Engine::ReadJson(extras, pushExtensionDic);
    } catch (const Engine::JsonError& error) {
        // Reading may have filled in some entries before it failed, so they are thrown away.
        pushExtensionDic = {};
        Log::D::Error("[PushMgr] {0}", error.what());
    }
}

void OnPermissionError(const std::string& error) { Log::D::Error("[PushMgr] Request permission error: {0}", error); }

}  // namespace

const Engine::OrderedMap<std::string, std::string>& PushMgr::GetPushClickInfo() { return pushExtensionDic; }

void PushMgr::Create(bool active) {
    ::Device::Listener::Create("PushOrvikObject").On("ReceiveMsg", OnClickPush).On("ReceivePermissionError", OnPermissionError);
    ::Device::Call(Library, "init");
    // The id may arrive later, so the rest of Create doesn't wait for it. An empty one is not
    // passed on.
    Ovex::OvexMgr::Instance()->GetOvexAsync([](const std::string& id) {
        if (!id.empty()) ::Device::Call(Library, "initOvex", id);
    });
    // Has to be set before SetPushActive, which otherwise would only store the wish and not tell
    // the library.
    isCreated = true;
    SetPushActive(active);
}

void PushMgr::SetPushActive(bool active) {
    isActive = active;
    if (isCreated) ::Device::Call(Library, "enablePush", active);
}

void PushMgr::CheckPermission(RequestPermissionType type, std::string_view position, bool checkSDKLimit) {
    // On level 30 without permission, this returns if checkSDKLimit is set and asks if it isn't.
    if (!isCreated || (checkSDKLimit ? !CanOpenGuide() : IsPermissionEnabled())) return;
    ::Device::Call(Library, "requestPushPermission", static_cast<int>(type), position);
}

// False before Create, without calling the library.
bool PushMgr::IsPermissionEnabled() { return isCreated && ::Device::Call<bool>(Library, "isPermissionEnabled"); }

bool PushMgr::CanOpenGuide(bool checkSDKLimit) {
    if (checkSDKLimit && Device::DeviceDefine::GetSDKVersion() < FirstLevelThatAsks) return false;
    return !IsPermissionEnabled();
}

void PushMgr::DoApplicationPause(bool paused) {
    if (paused) ScheduleAllNotify();
}

void PushMgr::ScheduleAllNotify() {
    if (!isCreated || !isActive) return;
    // The old reminders go first, or each pause would add the same ones again.
    CleanupAllNotify();
    for (auto make : {WeeklyReminders, ContestReminders, TreasureReminders}) {
        // Each kind is built at this moment and sent in a call of its own, and a kind with nothing
        // to say is left out.
        Notifications list = make();
        if (!list.empty()) ::Device::Call(Library, "addMultiLocalPush", Engine::WriteJson(list, {.writeAbsent = true}));
    }
}

void PushMgr::CleanupAllNotify() { ::Device::Call(Library, "removeAllLocalPush"); }

}  // namespace Platform::Push

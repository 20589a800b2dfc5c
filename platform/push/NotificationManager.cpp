#include "platform/push/NotificationManager.h"

#include "analytics/AnalyzeMgr.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/CommonData.h"
#include "device/Calls.h"
#include "device/Listener.h"
#include "engine/base/Log.h"
#include "engine/files/JsonFields.h"
#include "engine/time/Clock.h"
#include "platform/push/PushMgr.h"
#include "progress/days/EnvDataManager.h"

namespace Platform::Notification {
namespace {

struct LocalNotification {
    int id = 0;
    Engine::OrderedMap<std::string, std::string> userData;
    FIELDS(id, userData)
};

// The last digit of an id is only there to tell apart notifications of one kind.
void ReportClick(const std::string& text) {
    constexpr int Kinds = 10;
    LocalNotification tapped;
    try {
        Engine::ReadJson(text, tapped);
    } catch (const Engine::JsonError& error) {
        Engine::LogError("[NotificationManager] {}", error.what());
        return;
    }
    Analyze::AnalyzeMgr::SendPushClick(std::to_string(tapped.id / Kinds), tapped.userData.Get("ContentId"),
                                       Engine::Clock::Now().ToCompact());
}

}  // namespace

void NotificationManager::Init() {
    ::Device::Listener::Create("MobileNotification").On("OnNewNotification", ReportClick);
    ::Device::Call("com.quillon.notifications.OrvikAPI", "startListenerNotificationEvent");
    CancelNotifications();
}

// Versions before 1.2.2 gave their notifications other ids. What such a version has left on the phone goes, once.
void NotificationManager::CancelNotifications() {
    const Engine::Version firstWithNewIds(1, 2, 2);
    bool& isDone = Store::StoreRoot::Inst->Common.MigratedPushComplete;
    if (isDone || !(Data::EnvDataManager::Instance()->InstallVersion() < firstWithNewIds)) return;
    Push::PushMgr::CleanupAllNotify();
    isDone = true;
}

}  // namespace Platform::Notification

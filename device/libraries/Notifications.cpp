#include <algorithm>

#include "device/Calls.h"
#include "device/Dialogs.h"
#include "device/Memory.h"
#include "device/Messages.h"
#include "device/Profile.h"
#include "device/libraries/Libraries.h"
#include "engine/files/JsonFields.h"

// Keeps the schedule in the phone's memory, Phone/Memory.json; nothing rings. A game "started
// from a notification" is told of it as if it had been tapped.
namespace Device {
namespace {

constexpr const char* Listener = "PushOrvikObject";
enum PermissionType { System = 1, SystemAndSetting = 2, Setting = 3 };

struct Content {
    std::string title, content;
    FIELDS(title, content)
};
struct Planned {
    std::string id;
    std::int64_t alarmTime = 0;
    bool isRepeat = false;
    std::int64_t repeatInterval = 0;
    Engine::OrderedMap<std::string, Content> contentMap;
    Engine::OrderedMap<std::string, std::string> extension;
    FIELDS(id, alarmTime, isRepeat, repeatInterval, contentMap, extension)
};

std::vector<Notification>& Schedule() { return Memory::Get().notifications; }

void Remove(const std::string& id) {
    std::erase_if(Schedule(), [&](const Notification& notification) { return notification.id == id; });
}

void RemoveAll() {
    Schedule().clear();
    Memory::Save();
}

void Add(const std::string& list) {
    std::vector<Planned> all;
    Engine::ReadJson(list, all);
    for (const Planned& planned : all) {
        Notification notification;
        notification.id = planned.id;
        notification.at = planned.alarmTime;
        notification.repeatsEvery = planned.isRepeat ? planned.repeatInterval : 0;
        notification.extras = planned.extension;
        for (const auto& [key, content] : planned.contentMap) {
            notification.textKey = key;
            notification.title = content.title;
            notification.text = content.content;
        }
        Remove(notification.id);
        Schedule().push_back(std::move(notification));
    }
    Memory::Save();
}

const Notification* Opened() {
    auto opened = std::ranges::find(Schedule(), Profile::Current().openedNotification, &Notification::id);
    return opened == Schedule().end() ? nullptr : &*opened;
}

void TellOpened() {
    if (const Notification* opened = Opened()) Send(Listener, "ReceiveMsg", Engine::WriteJson(opened->extras));
}

// The older library knows a notification by its number and the key of its text.
void TellOpenedToOlder() {
    const Notification* opened = Opened();
    if (!opened) return;
    Engine::Json user, answer;
    user.Set("ContentId", opened->textKey);
    answer.Set("id", std::atoi(opened->id.c_str()));
    answer.Set("userData", user);
    Send("MobileNotification", "OnNewNotification", answer.Text());
}

bool MayNotify() { return Memory::Get().wasAskedToNotify ? Memory::Get().mayNotify : Profile::Current().mayNotify; }

void AskToNotify(int type, const std::string&) {
    if (MayNotify()) return Send(Listener, "ReceivePermissionResult", "0");
    if (type == Setting) Send(Listener, "OnGotoSetting");
    Dialog dialog{"849", "3912", {{"allow", "3913"}, {"refuse", "3914"}}};
    Ask(dialog, Profile::Current().permission, [](const std::string& outcome) {
        if (outcome == "fail") return Send(Listener, "ReceivePermissionError", "the question could not be put");
        Memory::Get().wasAskedToNotify = true;
        Memory::Get().mayNotify = outcome == "allow";
        Memory::Save();
        Send(Listener, "ReceivePermissionResult", Memory::Get().mayNotify ? "1" : "2");
    });
}

}  // namespace

void AddNotifications() {
    Calls::AddClass("com.varnholt.orvik.push.PushOrvikHelper")
        .On("init", TellOpened)
        .On("initOvex", [](std::string) {})
        .On("enablePush",
            [](bool isOn) {
                if (!isOn) RemoveAll();
            })
        .On("addMultiLocalPush", Add)
        .On("removeLocalPush",
            [](std::string id) {
                Remove(id);
                Memory::Save();
            })
        .On("removeAllLocalPush", RemoveAll)
        .On("isPermissionEnabled", MayNotify)
        .On("requestPushPermission", AskToNotify);
    Calls::AddClass("com.quillon.notifications.OrvikAPI").On("startListenerNotificationEvent", TellOpenedToOlder);
}

}  // namespace Device

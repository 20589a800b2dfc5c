#include <map>
#include <memory>

#include "device/Calls.h"
#include "device/EventLog.h"
#include "device/Memory.h"
#include "device/Messages.h"
#include "device/Profile.h"
#include "device/libraries/Libraries.h"
#include "engine/files/JsonFields.h"
#include "engine/time/Clock.h"

// Events go into a file in place of going out. An event is collected as a transaction;
// one that the game never sends is dropped after a while.
namespace Device {
namespace {

constexpr std::size_t MostOpen = 100;

struct Events {
    EventLog log;
    std::map<std::int64_t, Engine::Json> open;  // by number
    std::int64_t last = 0;

    std::int64_t Begin(const std::string& name) {
        if (open.size() == MostOpen) open.erase(open.begin());
        open[++last].Set("name", name);
        return last;
    }
    void Send(std::int64_t event, int) {
        auto found = open.find(event);
        if (found == open.end()) return;
        std::string line = found->second.Text();
        OnEvent(line);
        log.Add(std::move(line));
        open.erase(found);
    }
};

template <class T>
auto AddPair(std::shared_ptr<Events> events) {
    return [events](std::int64_t event, std::string key, T value) {
        if (auto found = events->open.find(event); found != events->open.end()) found->second.Set(key, std::move(value));
    };
}

// The kept copy at once, and the service's own word a little later.
std::string AskForAttribution() {
    const auto& attribution = Profile::Current().attribution;
    if (attribution.IsEmpty()) return "";
    std::string text = Engine::WriteJson(attribution);
    if (Profile::Current().reachable) Send("AnalyticsOrvikHelper", "OnAppsflyerConversionDataSucceed", text);
    else Send("AnalyticsOrvikHelper", "OnAppsflyerConversionDataFail", "no network");
    return text;
}

struct Tag {
    std::string name, value;
    FIELDS(name, value)
};
struct ValueTag {
    std::string name;
    double value = 0;
    FIELDS(name, value)
};
struct Source {
    std::string mediaSource, afStatus, campaignId, campaignName, adSetId;
    FIELDS(mediaSource, afStatus, campaignId, campaignName, adSetId)
};
struct UserTags {
    Tag countryData, mediaSourceData, optCateData, optData;
    ValueTag adValueData;
    Source afData;
    int livingDay = 0;
    FIELDS(countryData, mediaSourceData, optCateData, optData, adValueData, afData, livingDay)
};

std::string UserTagsText() {
    const Profile& profile = Profile::Current();
    const auto& from = profile.attribution;
    UserTags tags;
    tags.countryData = {profile.country, profile.country};
    tags.mediaSourceData = {profile.mediaSourceTag, profile.mediaSourceTag};
    tags.optCateData = {profile.optCateTag, profile.optCateTag};
    tags.optData = {profile.optTag, profile.optTag};
    tags.adValueData.name = profile.adValueTag;
    tags.afData = {from.Get("media_source"), from.Get("af_status"), from.Get("campaign_id"), from.Get("campaign"),
                   from.Get("af_adset")};
    tags.livingDay = Engine::Clock::Now().DaysSince1970() - Memory::Get().firstStart.DaysSince1970();
    return Engine::WriteJson(tags);
}

// User tags and lifetime value are set up alike.
PhoneObject& AddBridge(const std::string& package, const std::string& bridge) {
    Calls::AddClass(package + ".BridgeSettings")
        .On("setProductionId", [](std::string) {})
        .On("setDebug", [](bool) {})
        .On("setShowLog", [](bool) {})
        .On("setInstallTime", [](std::int64_t) {});
    return Calls::AddClass(package + "." + bridge).On("setAfData", [](std::string) {});
}

}  // namespace

void AddAnalytics() {
    auto events = std::make_shared<Events>();
    Calls::AddClass("com.varnholt.orvik.analytics.GameAnalytics")
        .On("setUserProperty", [](std::string, std::string) {})
        .On("setEventProperty", [](std::string, std::string) {})
        .On("setOvex", [](std::string) {})
        .On("getUUID", [] { return Memory::Get().uuid; })
        .On("beginTransaction", [events](std::string name) { return events->Begin(name); })
        .On("addEventPairString", AddPair<std::string>(events))
        .On("addEventPairInt", AddPair<int>(events))
        .On("addEventPairFloat", AddPair<float>(events))
        .On("addEventPairBool", AddPair<bool>(events))
        .On("addEventPairDouble", AddPair<double>(events))
        .On("send", [events](std::int64_t event, int destinations) { events->Send(event, destinations); })
        .On("getAfConversionData", AskForAttribution)
        .On("getVarnholtId", [] { return Memory::Get().supportId; })
        .On("agreeUserConsent", [events] { events->log.Agree(); });

    AddBridge("com.varnholt.orvik.usertag", "VarnholtUserTagBridge").On("init", [] {
        Send("UserTagDataReceiver", "UpdateUserTagData", UserTagsText());
    });
    AddBridge("com.varnholt.orvik.zqt", "VarnholtZqtBridge").On("init", [] {});
}

}  // namespace Device

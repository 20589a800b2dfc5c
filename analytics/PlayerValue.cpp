/*
 * Starts two libraries of the phone by the same steps and takes in the tags that one of them sends
 * back. StartLibrary fills in the settings, starts the bridge and passes on where the install came
 * from once that is known. A message with tags is checked as a whole, replaces data_ and then
 * decides through IsInInterTest what AdMgr is told.
 */
#include "analytics/PlayerValue.h"

#include <algorithm>
#include <cctype>

#include "analytics/AnalyzeMgr.h"
#include "device/Calls.h"
#include "device/Listener.h"
#include "engine/base/Log.h"
#include "engine/files/JsonFields.h"
#include "platform/PlatformDefine.h"
#include "platform/ad/AdMgr.h"

namespace Platform {
namespace {

// The settings go in before init, so that the library has them when it starts.
void StartLibrary(const std::string& package, const char* name, Engine::DateTime installTime) {
    ::Device::PhoneObject& settings = ::Device::Calls::Class(package + ".BridgeSettings");
    settings.Call("setProductionId", PlatformDefine::ProductionId);
    settings.Call("setDebug", false);
    settings.Call("setShowLog", false);
    settings.Call("setInstallTime", installTime.UnixMs());
    std::string bridge = package + "." + name;
    ::Device::Call(bridge, "init");
    // The answer may come long after this function has returned, so the lambda keeps its own copy
    // of the bridge's name. Its parameter type picks the Json form of GetAfDataAsync.
    Analyze::AnalyzeMgr::GetAfDataAsync(
        [bridge](const Engine::Json& attribution) { ::Device::Call(bridge, "setAfData", attribution.Text()); });
}

bool IsSame(std::string_view a, std::string_view b) {
    // Texts of different length are never the same. The bytes are taken as unsigned because
    // tolower is not defined for negative values other than EOF.
    return std::ranges::equal(a, b, [](unsigned char x, unsigned char y) { return std::tolower(x) == std::tolower(y); });
}

}  // namespace

void Zqt::ZqtMgr::Create(Engine::DateTime installTime) {
    StartLibrary("com.varnholt.orvik.zqt", "VarnholtZqtBridge", installTime);
}

namespace UserTag {

void UserTagMgr::Create(Engine::DateTime installTime) {
    // The object is there before the listener and the library, so that an early message finds it.
    Singleton::Create();
    ::Device::Listener::Create("UserTagDataReceiver").On("UpdateUserTagData", [](const std::string& text) {
        if (auto* tags = Instance()) tags->UpdateUserTagData(text);
    });
    StartLibrary("com.varnholt.orvik.usertag", "VarnholtUserTagBridge", installTime);
}

// All of it counts, or nothing.
void UserTagMgr::UpdateUserTagData(const std::string& text) {
    try {
        Engine::Json message = Engine::Json::Parse(text);
        for (const char* part : {"countryData", "mediaSourceData", "optCateData", "optData", "adValueData", "afData"}) {
            if (!message.Find(part)) throw Engine::JsonError(fmt::format("no {}", part));
        }
        // Filled apart from data_, so that an error halfway leaves the old tags in place. The
        // return below then also leaves the test as it was.
        UserTagData data;
        Engine::ReadJson(text, data);
        data_ = data;
    } catch (const Engine::JsonError& error) {
        return Engine::LogError("[UserTagMgr] {}", error.what());
    }
    // Has to follow the assignment above, since IsInInterTest reads data_.
    Ad::AdMgr::Instance()->SetInterTest(IsInInterTest());
}

bool UserTagMgr::IsFrom(const char* country, const char* source, const char* optimisedFor) const {
    return IsSame(data_.countryData.name, country) && IsSame(data_.mediaSourceData.name, source) &&
           (!optimisedFor || IsSame(data_.optData.name, optimisedFor));
}

bool UserTagMgr::IsInInterTest() const {
    constexpr const char *Google = "googleadwords_int", *Organic = "Organic";
    constexpr const char* Countries[] = {"IN", "BD", "ID", "IT", "MX", "FR", "US"};
    // A listed country takes part from Google only with ARO, but from Organic whatever the
    // optimisation. IT from Google with 3.0 stays out, while US with 3.0 is let in by the last
    // line.
    bool isTested = std::ranges::any_of(
        Countries, [&](const char* country) { return IsFrom(country, Google, "ARO") || IsFrom(country, Organic); });
    // This source is read from afData instead of the tags, and its upper and lower case must
    // match.
    bool isDigital = IsSame(data_.countryData.name, "US") && data_.afData.mediaSource == "digitalturbine_int";
    return isTested || isDigital || IsFrom("US", Google, "3.0") || IsFrom("US", "orvikads_int", "ROAS");
}

}  // namespace UserTag
}  // namespace Platform

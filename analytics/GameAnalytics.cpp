/*
 * Passes events and properties on to the phone's class that AndroidClassName names.
 * BeginTransaction opens an event by its name and gets a number back; pairs are added under that
 * number, and InnerSend hands it over together with the platform bits. Init has to run first,
 * because CheckInit throws until then. Adding pairs and sending make no check of their own, as the
 * number they need comes from BeginTransaction, which does.
 */
#include "analytics/GameAnalytics.h"

#include "analytics/AFConversionDataListener.h"
#include "analytics/AnalyticsLibrary.h"

namespace Varnholt::Orvik::Analytics::Runtime {
namespace {

bool isInit = false;

template <class Result = void, class... Args>
Result Call(std::string_view method, const Args&... args) {
    return Device::Call<Result>(AndroidClassName, method, args...);
}

}  // namespace

void GameAnalytics::Init() {
    // Set before the conversion data is fetched, so that code reached from the listener's Init
    // already passes CheckInit.
    isInit = true;
    AFConversionDataListener::Init(Call<std::string>("getAfConversionData"));
}

void GameAnalytics::CheckInit() {
    if (!isInit) throw AnalyticsNotInitialized();
}

std::int64_t GameAnalytics::BeginTransaction(const std::string& name) {
    CheckInit();
    return Call<std::int64_t>("beginTransaction", name);
}

void GameAnalytics::AddEventPair(std::int64_t transaction, const char* key, const std::string& value) {
    // The key is then missing from the event altogether. Numbers have no such rule: a 0 is sent.
    if (!value.empty()) Call("addEventPairString", transaction, key, value);
}

void GameAnalytics::AddEventPair(std::int64_t transaction, const char* key, int value) {
    Call("addEventPairInt", transaction, key, value);
}

void GameAnalytics::AddEventPair(std::int64_t transaction, const char* key, double value) {
    Call("addEventPairDouble", transaction, key, value);
}

void GameAnalytics::InnerSend(std::int64_t transaction, AnalyticsPlatform platform) {
    // The library gets the joined bits as a plain number: Varnholt | Firebase is 8 + 4 and goes
    // over as 12.
    Call("send", transaction, static_cast<int>(platform));
}

void GameAnalytics::SendEvent(const std::string& name, const Args& args, AnalyticsPlatform platform) {
    std::int64_t transaction = BeginTransaction(name);
    // The type that a value holds picks the method of the library, and a value that fits none of
    // them adds no pair. A 64-bit number is cut to an int: 4294967301 arrives as 5.
    for (const auto& [key, value] : args) {
        if (auto* text = value.As<std::string>()) AddEventPair(transaction, key.c_str(), *text);
        else if (auto* number = value.As<double>()) AddEventPair(transaction, key.c_str(), *number);
        else if (auto* real = value.As<float>()) Call("addEventPairFloat", transaction, key, *real);
        else if (auto* large = value.As<std::int64_t>()) AddEventPair(transaction, key.c_str(), static_cast<int>(*large));
        else if (auto* whole = value.As<std::int32_t>()) AddEventPair(transaction, key.c_str(), *whole);
        else if (auto* flag = value.As<bool>()) Call("addEventPairBool", transaction, key, *flag);
    }
    InnerSend(transaction, platform);
}

void GameAnalytics::SetUserProperty(const std::string& name, const std::string& value) {
    CheckInit();
    Call("setUserProperty", name, value);
}

void GameAnalytics::SetEventProperty(const std::string& name, const std::string& value) {
    CheckInit();
    Call("setEventProperty", name, value);
}

void GameAnalytics::SetOVEX(const std::string& id) {
    CheckInit();
    Call("setOvex", id);
}

std::string GameAnalytics::GetUUID() {
    CheckInit();
    return Call<std::string>("getUUID");
}

std::string GameAnalytics::GetVarnholtId() {
    CheckInit();
    return Call<std::string>("getVarnholtId");
}

void GameAnalytics::AgreeConsentMode() {
    CheckInit();
    Call("agreeUserConsent");
}

}  // namespace Varnholt::Orvik::Analytics::Runtime

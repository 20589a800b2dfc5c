#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>

#include "engine/files/Json.h"

namespace Varnholt::Orvik::Analytics::Runtime {

// Where an event goes: bits that may be joined.
enum class AnalyticsPlatform { Default = 0, AppsFlyer = 1, Facebook = 2, Firebase = 4, Varnholt = 8, All = 15 };

constexpr AnalyticsPlatform operator|(AnalyticsPlatform a, AnalyticsPlatform b) {
    return static_cast<AnalyticsPlatform>(static_cast<int>(a) | static_cast<int>(b));
}

class AnalyticsNotInitialized : public std::logic_error {
public:
    AnalyticsNotInitialized() : std::logic_error("Need call GameAnalytics.init first!") {}
};

// The way into the analytics library of the phone. An event is a transaction: opened by its
// name, filled pair by pair and sent. Before Init there is only an exception.
class GameAnalytics {
public:
    using Args = Engine::Json::Members;

    static void Init();

    // A class that lists its members: the classes of analytics/Reports.h.
    template <class Report>
    static void SendEvent(const Report& report, AnalyticsPlatform platform) {
        std::int64_t transaction = BeginTransaction(std::string(Report::Name));
        auto add = [&](const char* key, const auto& value) { AddEventPair(transaction, key, value); };
        report.Fields(add);
        InnerSend(transaction, platform);
    }
    // What is null, a list or an object is left out; of long numbers the low 32 bits go.
    static void SendEvent(const std::string& name, const Args& args, AnalyticsPlatform platform = AnalyticsPlatform::Default);

    static void SetUserProperty(const std::string& name, const std::string& value);
    static void SetEventProperty(const std::string& name, const std::string& value);  // of every later event
    static void SetOVEX(const std::string& id);

    static std::string GetUUID();        // of the device
    static std::string GetVarnholtId();  // under which the maker knows the player
    static void AgreeConsentMode();

private:
    static void CheckInit();
    static std::int64_t BeginTransaction(const std::string& name);
    static void AddEventPair(std::int64_t transaction, const char* key, const std::string& value);  // empty: not sent
    static void AddEventPair(std::int64_t transaction, const char* key, int value);
    static void AddEventPair(std::int64_t transaction, const char* key, double value);
    static void InnerSend(std::int64_t transaction, AnalyticsPlatform platform);
};

}  // namespace Varnholt::Orvik::Analytics::Runtime

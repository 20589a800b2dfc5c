#include "analytics/GameAnalytics.h"

#include "device/Calls.h"

namespace Varnholt::Orvik::Analytics::Runtime {
namespace {

constexpr const char* Library = "com.varnholt.orvik.analytics.GameAnalytics";
constexpr int ToTheMaker = 8;  // a bit among the destinations

}  // namespace

void GameAnalytics::SendEvent(const Event& event) {
    auto transaction = Device::Call<std::int64_t>(Library, "beginTransaction", event.name);
    for (const auto& [key, value] : event.pairs) {
        if (const int* number = std::get_if<int>(&value)) Device::Call(Library, "addEventPairInt", transaction, key, *number);
        else Device::Call(Library, "addEventPairString", transaction, key, std::get<std::string>(value));
    }
    Device::Call(Library, "send", transaction, ToTheMaker);
}

std::string GameAnalytics::GetUUID() { return Device::Call<std::string>(Library, "getUUID"); }

void GameAnalytics::AgreeConsentMode() { Device::Call(Library, "agreeUserConsent"); }

}  // namespace Varnholt::Orvik::Analytics::Runtime

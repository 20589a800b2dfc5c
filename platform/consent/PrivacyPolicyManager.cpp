/*
 * Works out whether the policy page has to be shown, and keeps what was decided. Three preference
 * keys carry this from one start to the next: the agreement, a skip once granted, and the
 * geography service's word on players in the US. RequestGeography writes the last and IsSkip reads
 * it, so an answer counts only if it comes before CheckCustomPolicy runs. A failed request is
 * logged and passed on as an empty response.
 */
#include "platform/consent/PrivacyPolicyManager.h"

#include <algorithm>

#include "core/log/Log.h"
#include "device/services/AppServices.h"
#include "engine/files/Files.h"
#include "engine/files/JsonFields.h"
#include "engine/files/Preferences.h"
#include "engine/net/Http.h"

using Engine::Preferences;
using Log::D;

namespace PrivacyPolicy {
namespace {

constexpr const char* Accepted = "PrivacyPolicy_CCPA_Accepted";
constexpr const char* NeedShowByNetwork = "UsShowPrivacyPolicy";
constexpr const char* HasSkipped = "PrivacyPolicyHasSkippedKey";

constexpr const char* Site = "https://www.bubbles.example";
constexpr const char* Service = "https://service.bubbles.example/trellis/v4/geography";

constexpr std::string_view ForceShowCountryList[] = {
    "AT", "BE", "BG", "HR", "DK", "PT", "DE", "FI", "SE", "LV", "GR", "SK", "SI", "LT", "LU", "IE",
    "ES", "EE", "FR", "PL", "HU", "NL", "IT", "RO", "CZ", "CY", "MT", "LI", "IS", "NO", "GB", "BR",
};

bool agreesForNow = false;  // the player has agreed, which could not be kept

bool IsSet(const char* key) { return Preferences::GetInt(key) == 1; }

// Where it can't be kept, the game goes on and asks again at its next start.
bool Keep(const char* key, bool value) {
    try {
        Preferences::SetInt(key, value);
        return true;
    } catch (const Engine::FileError& error) {
        D::Error("[PrivacyPolicyManager] {0} is not kept: {1}", key, error.what());
        return false;
    }
}

std::optional<ResponseData> ReadGeography(const Engine::HttpRequest& answer) {
    if (!answer.HasSucceeded()) {
        D::Error("[PrivacyPolicyManager] Request geography error, code: {0}, error: {1}", answer.Status(), answer.Error());
        return std::nullopt;
    }
    // The text null is valid JSON without any fields, so it is stopped before the parser.
    if (answer.Body().empty() || answer.Body() == "null") {
        D::Error("[PrivacyPolicyManager] Request geography response is null");
        return std::nullopt;
    }
    ResponseData response;
    try {
        Engine::ReadJson(answer.Body(), response);
    } catch (const Engine::JsonError& error) {
        D::Error("[PrivacyPolicyManager] Request geography parse json error: {0}", error.what());
        return std::nullopt;
    }
    // An answer that parses can still report an error; only code 0 passes.
    if (response.status.code == 0) return response;
    D::Error("[PrivacyPolicyManager] Request geography code error: {0}", response.status.code);
    return std::nullopt;
}

}  // namespace

bool PrivacyPolicyManager::IsAgreed() { return agreesForNow || IsSet(Accepted); }
// If the write fails, agreesForNow stands in for the preference until the game ends.
void PrivacyPolicyManager::Agree() { agreesForNow = !Keep(Accepted, true); }
void PrivacyPolicyManager::OpenService() { Device::OpenInBrowser(std::string(Site) + "/tos.html"); }
void PrivacyPolicyManager::OpenPrivacy() { Device::OpenInBrowser(std::string(Site) + "/pp.html"); }

bool PrivacyPolicyManager::IsForceShowCountry(std::string_view country) {
    // The match is exact: "DE" is found, "de" is not.
    return std::ranges::find(ForceShowCountryList, country) != std::end(ForceShowCountryList);
}

bool PrivacyPolicyManager::IsSkip(const std::string& country) {
    // "DE" is not skipped, nor is "US" while the service's answer is stored as 1. "US" with a
    // stored 0 is skipped, and so is "JP".
    if (IsForceShowCountry(country) || (country == "US" && IsSet(NeedShowByNetwork))) return false;
    Keep(HasSkipped, true);
    return true;
}

Engine::Routine PrivacyPolicyManager::CheckCustomPolicy(std::string country, std::function<void()> show) {
    // A stored skip is looked at first and holds whatever the country is now. IsSkip comes before
    // IsAgreed, so a skip is stored even for a player who has agreed. After show, only Agree ends
    // the wait.
    if (IsSet(HasSkipped) || IsSkip(country) || IsAgreed()) co_return;
    show();
    co_await Engine::Until(&IsAgreed);
}

void PrivacyPolicyManager::QueryGeography(const std::string& country, GeographyCall callback) {
    // A stored no counts as an answer too, so the service isn't asked again. Where no request is
    // made, the callback isn't called.
    if (Engine::Http::IsReachable() && !Preferences::Has(NeedShowByNetwork) && country == "US") {
        RequestGeography(std::move(callback));
    }
}

void PrivacyPolicyManager::RequestGeography(GeographyCall callback) {
    constexpr int Patience = 15;  // seconds
    Engine::Http::Send({.url = Service, .timeOut = Patience},
                       [callback = std::move(callback)](const Engine::HttpRequest& answer) {
                           auto response = ReadGeography(answer);
                           // Stored before the callback, which can therefore rely on IsSkip.
                           // Without a response nothing is stored, and a later query asks again.
                           if (response) Keep(NeedShowByNetwork, response->data.needPrivacyAgreement);
                           callback(response);
                       });
}

}  // namespace PrivacyPolicy

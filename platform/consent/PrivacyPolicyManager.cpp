#include "platform/consent/PrivacyPolicyManager.h"

#include <algorithm>

#include "core/log/Log.h"
#include "device/services/AppServices.h"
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

constexpr const char* Site = "https://www.example.com";
constexpr const char* Service = "https://service.example.com/trellis/v4/geography";

constexpr std::string_view ForceShowCountryList[] = {
    "AT", "BE", "BG", "HR", "DK", "PT", "DE", "FI", "SE", "LV", "GR", "SK", "SI", "LT", "LU", "IE",
    "ES", "EE", "FR", "PL", "HU", "NL", "IT", "RO", "CZ", "CY", "MT", "LI", "IS", "NO", "GB", "BR",
};

bool IsSet(const char* key) { return Preferences::GetInt(key) == 1; }

std::optional<ResponseData> ReadGeography(const Engine::HttpRequest& answer) {
    if (!answer.HasSucceeded()) {
        D::Error("[PrivacyPolicyManager] Request geography error, code: {0}, error: {1}", answer.Status(), answer.Error());
        return std::nullopt;
    }
    ResponseData response;
    try {
        Engine::ReadJson(answer.Body(), response);
    } catch (const Engine::JsonError& error) {
        D::Error("[PrivacyPolicyManager] Request geography parse json error: {0}", error.what());
        return std::nullopt;
    }
    if (response.status.code == 0) return response;
    D::Error("[PrivacyPolicyManager] Request geography code error: {0}", response.status.code);
    return std::nullopt;
}

}  // namespace

bool PrivacyPolicyManager::IsAgreed() { return IsSet(Accepted); }
void PrivacyPolicyManager::Agree() { Preferences::SetInt(Accepted, 1); }
void PrivacyPolicyManager::OpenService() { Device::OpenInBrowser(std::string(Site) + "/tos.html"); }
void PrivacyPolicyManager::OpenPrivacy() { Device::OpenInBrowser(std::string(Site) + "/pp.html"); }

bool PrivacyPolicyManager::IsForceShowCountry(std::string_view country) {
    return std::ranges::find(ForceShowCountryList, country) != std::end(ForceShowCountryList);
}

bool PrivacyPolicyManager::IsSkip(const std::string& country) {
    if (IsForceShowCountry(country) || (country == "US" && IsSet(NeedShowByNetwork))) return false;
    Preferences::SetInt(HasSkipped, 1);
    return true;
}

Engine::Routine PrivacyPolicyManager::CheckCustomPolicy(std::string country, std::function<void()> show) {
    if (IsSet(HasSkipped) || IsSkip(country) || IsAgreed()) co_return;
    show();
    co_await Engine::Until(&IsAgreed);
}

void PrivacyPolicyManager::QueryGeography(const std::string& country, GeographyCall callback) {
    if (Engine::Http::IsReachable() && !Preferences::Has(NeedShowByNetwork) && country == "US") {
        RequestGeography(std::move(callback));
    }
}

void PrivacyPolicyManager::RequestGeography(GeographyCall callback) {
    constexpr int Patience = 15;  // seconds
    Engine::Http::Send({.url = Service, .timeOut = Patience},
                       [callback = std::move(callback)](const Engine::HttpRequest& answer) {
                           auto response = ReadGeography(answer);
                           if (response) Preferences::SetInt(NeedShowByNetwork, response->data.needPrivacyAgreement);
                           callback(response);
                       });
}

}  // namespace PrivacyPolicy

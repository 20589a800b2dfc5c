#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Fields.h"
#include "engine/scene/Routine.h"

namespace PrivacyPolicy {

// What the maker's service says about a region.
struct ResponseData {
    struct HttpResult {
        int code = 0;  // 0: success
        FIELDS(code)
    } status;
    struct InfoData {
        bool needPrivacyAgreement = false;
        FIELDS(needPrivacyAgreement)
    } data;
    FIELDS(status, data)
};

// Whether the player must agree to the terms and the privacy policy, and has. All of it is
// kept in the preferences: once agreed to or found needless, nobody is asked again.
class PrivacyPolicyManager {
public:
    static bool IsAgreed();
    static void Agree();
    static void OpenService();
    static void OpenPrivacy();

    static bool IsForceShowCountry(std::string_view country);
    static bool IsSkip(const std::string& country);
    // Ends when the player may go on; `show` opens the page that asks.
    static Engine::Routine CheckCustomPolicy(std::string country, std::function<void()> show);

    // Asks the service about the United States, once. The callback gets nothing when that fails.
    using GeographyCall = std::function<void(const std::optional<ResponseData>&)>;
    static void QueryGeography(const std::string& country, GeographyCall callback);

private:
    static void RequestGeography(GeographyCall callback);
};

}  // namespace PrivacyPolicy

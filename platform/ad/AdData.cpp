#include "platform/ad/AdData.h"

#include <fmt/format.h>

#include <algorithm>
#include <cctype>

namespace ADSDKv3 {

std::string AdError::Text() const { return fmt::format("errorCode={}:msg={}", Code, Msg); }

AdPlatform AdPlatform::FromName(std::string_view name) {
    static constexpr std::string_view Names[] = {
        "admob",      "admobmediation", "facebook",  "orvikads", "applovin", "max",    "vungle",   "adcolony", "chartboost",
        "ironsource", "gdtad",          "buad",      "pangle",   "mopub",    "smaato", "criteo",   "fyber",    "bidderdesk",
        "inmobi",     "amazon",         "mintegral", "tapjoy",   "yandex",   "sigmob", "kuaishou", "pubmatic", "varnholt",
        "bidmachine", "oppo",           "maio",      "topon",    "nend",     "abuad",  "aps",      "mytarget",
    };
    auto isSame = [](unsigned char a, unsigned char b) { return std::tolower(a) == b; };
    auto known = std::ranges::find_if(Names, [&](std::string_view each) { return std::ranges::equal(name, each, isSame); });
    return known == std::end(Names) ? AdPlatform{} : AdPlatform{*known};
}

}  // namespace ADSDKv3

#pragma once

#include <string>
#include <string_view>

#include "engine/base/Fields.h"

// What the phone's ad library says about ads.
namespace ADSDKv3 {

struct AdError {
    int Code = 0;
    std::string Msg;

    std::string Text() const;
};

// The errors that the library knows by name. What it reports carries its own words.
namespace AdErrors {

inline const AdError Wft{250, "wtf error"};
inline const AdError JustError{251, "just error"};
inline const AdError NetwrokError{260, "network error"};
inline const AdError Timeout{270, "timeout"};
inline const AdError PlatformInitFail{1000, "ad platform init fail"};
inline const AdError AdsdkInitFail{1001, "adsdk init fail"};
inline const AdError InvalidAd{1100, "try to show an invalid ad"};
inline const AdError AdTypeMismatch{1101, "ad type not match"};
inline const AdError WeakRefActivityNull{1102, "activity weak ref null"};
inline const AdError AdIsLoading{1103, "ad is loading"};
inline const AdError NoFill{1200, "no fill"};
inline const AdError AdNotAvailable{1201, "ad disabled or not available"};
inline const AdError AdgroupAllFail{1300, "adgroup adunits all fail"};
inline const AdError EmptyAdgoups{1302, "try to load empty adgroups in placementAdUnit"};
inline const AdError NoValidAdunit{1303, "no valid adUnit to show"};
inline const AdError EmptyAdunits{1304, "try to load empty adUnits in adgroup"};
inline const AdError AdLoadFail{2010, "ad load fail"};
inline const AdError AdShowFail{2110, "ad show fail"};

}  // namespace AdErrors

// Who sells an ad.
struct AdPlatform {
    std::string_view Name = "unknown";

    static AdPlatform FromName(std::string_view name);  // in any case; a stranger is "unknown"
    friend bool operator==(const AdPlatform&, const AdPlatform&) = default;
};

// The ad that fills a place.
struct AdFilledData {
    std::string PlacementId, Position;
    AdPlatform Platform;
    std::string AdUnitId, AdType;
    double Ecpm = 0;
    std::string SecondaryNetwork, SecondaryAdUnitId;

    template <class V>
    void Fields(V& v) {
        std::string platform(Platform.Name);
        v("PlacementId", PlacementId);
        v("Position", Position);
        v("Platform", platform);
        v("AdUnitId", AdUnitId);
        v("AdType", AdType);
        v("Ecpm", Ecpm);
        v("SecondaryNetwork", SecondaryNetwork);
        v("SecondaryAdUnitId", SecondaryAdUnitId);
        Platform = AdPlatform::FromName(platform);
    }
};

struct AdUnitInfo {
    bool IsValid = false;
    struct AdFilledData AdFilledData;
    FIELDS(IsValid, AdFilledData)
};

}  // namespace ADSDKv3

/*
 * Builds the address of the game's store page from the application id of the running game and a
 * fixed referrer.
 */
#include "platform/PlatformDefine.h"

#include <fmt/format.h>

#include "device/Profile.h"

namespace Platform {

std::string PlatformDefine::AppStoreUrl() {
    // Encoded beforehand, %3D for "=" and %26 for "&", so that it stays one parameter of the outer
    // address.
    constexpr const char* From = "utm_source%3DAboutRateUs%26utm_medium%3Dcpi";
    return fmt::format("https://store.bubbles.example/store/apps/details?id={}&referrer={}",
                       ::Device::Profile::Current().applicationId, From);
}

}  // namespace Platform

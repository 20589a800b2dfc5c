/*
 * Builds a profile from the game's settings and the player's own file, if there is one. Read only
 * returns it: the caller has to store it in Current, the one copy that others ask.
 */
#include "device/Profile.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/JsonFields.h"
#include "engine/resource/SettingsRecord.h"

namespace Device {

namespace {

void CheckScreen(const Profile& phone) {
    auto isSide = [](int pixels) { return pixels >= 240 && pixels <= 8192; };
    if (!isSide(phone.screenWidth) || !isSide(phone.screenHeight)) throw std::runtime_error("no screen has that size");
    // On a screen 1920 pixels high the notch may take up to 480.
    if (phone.notchHeight < 0 || phone.notchHeight > phone.screenHeight / 4) throw std::runtime_error("no notch is that high");
    // Put as a negation so that NaN is refused too.
    if (!(phone.dotsPerInch >= 50 && phone.dotsPerInch <= 2000)) throw std::runtime_error("no screen is that fine");
}

}  // namespace

Profile& Profile::Current() {
    static Profile profile;
    return profile;
}

Profile Profile::Read() {
    auto usual = Engine::ReadSettings<Profile>("Phone");
    std::string own = Engine::Files::InData("phone.json");
    std::error_code closed;
    if (!std::filesystem::exists(own, closed)) return usual;
    try {
        // Reading goes into a copy: members that the file leaves out keep their usual values, and
        // a failure halfway leaves usual whole.
        Profile profile = usual;
        Engine::ReadJson(Engine::Files::Read(own), profile);
        CheckScreen(profile);
        return profile;
    } catch (const std::exception& error) {
        Engine::LogError("{}: {}; the usual phone is taken", own, error.what());
        return usual;
    }
}

}  // namespace Device

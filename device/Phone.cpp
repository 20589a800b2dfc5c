/*
 * Sets the pretended phone up and takes it down again. StartPhone reads the profile first, because
 * language, screen and network are set from it, and ties DeliverMessages to the frame at the end.
 * StopPhone drops the calls and the messages still waiting, and resets network and profile.
 */
#include "device/Phone.h"

#include <cstdlib>

#include "device/Calls.h"
#include "device/Memory.h"
#include "device/Messages.h"
#include "device/Profile.h"
#include "device/libraries/Libraries.h"
#include "device/services/Backend.h"
#include "engine/app/Application.h"
#include "engine/app/Screen.h"
#include "engine/net/Http.h"

namespace Device {
namespace {

void SetScreen(const Profile& profile) {
    // A screen 1920 pixels high with a notch of 90 leaves a rectangle 1830 high.
    auto width = static_cast<float>(profile.screenWidth), height = static_cast<float>(profile.screenHeight - profile.notchHeight);
    Engine::Screen::SetProfile({profile.screenWidth, profile.screenHeight, {0, 0, width, height}, profile.dotsPerInch});
}

}  // namespace

void StartPhone(const std::string& language) {
    Profile::Current() = Profile::Read();
    if (Profile::Current().language.empty()) Profile::Current().language = language;
    Memory::Load();
    SetScreen(Profile::Current());
    Engine::Http::SetReachable(Profile::Current().reachable);
    Engine::Http::Route(PretendedHosts, AnswerRequest);
    for (auto add : {AddAnalytics, AddIds, AddAds, AddExperiments, AddStore, AddNotifications, AddSystem}) add();
    Engine::Application::AddToFrame(Engine::FramePlace::Messages, DeliverMessages);
}

void StopPhone() {
    Calls::Clear();
    ForgetMessages();
    Engine::Http::Route(PretendedHosts, {});
    Engine::Http::SetReachable(true);
    Profile::Current() = {};
}

std::string DesktopLanguage() {
    for (const char* name : {"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"}) {
        // A variable that is set but empty is passed over like a missing one, so an empty LANGUAGE
        // does not hide a LANG of "de_AT.UTF-8".
        if (const char* wanted = std::getenv(name); wanted && *wanted) return wanted;
    }
    return "en";
}

}  // namespace Device

/*
 * Posts what a player wrote as a form to the feedback address from the service settings. Both
 * public methods end in Post, which adds the version, the device, the country and the progress in
 * the game. They differ in the app name they send, and a survey answer also repeats part of that
 * state within its text.
 */
#include "platform/feedback/NetworkManager.h"

#include <fmt/format.h>

#include "analytics/OvexMgr.h"
#include "core/native/NativeUtils.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/CommonData.h"
#include "core/utils/ServiceSettings.h"
#include "device/Profile.h"
#include "engine/net/Http.h"
#include "engine/time/Clock.h"
#include "platform/abtest/AbTestMgr.h"
#include "platform/device/DeviceDefine.h"
#include "progress/days/EnvDataManager.h"
#include "progress/level/LevelDataManager.h"
#include "progress/record/AnalyzeDataManager.h"

namespace Network {
namespace {

constexpr const char* SurveyApp = "com.quillon.survey";  // under which answers to questions are kept

int NextLevel() { return Data::Level::LevelDataManager::Instance()->NextLevelId(); }
int LiveDays() { return Store::StoreRoot::Inst->Common.LiveDays; }

void Post(const std::string& app, const std::string& text, int star) {
    // The model of the phone goes out under device_brand, both in the form and in the survey text.
    const auto& phone = Device::Profile::Current();
    // Either manager may be absent. Its field is then sent empty, so the form has the same fields
    // in each case.
    const auto* ovex = Platform::Ovex::OvexMgr::Instance();
    const auto* experiments = Platform::AbTest::AbTestMgr::Instance();
    // Sent as eight digits without separators; month 3 and day 5 are padded to 03 and 05.
    auto today = Engine::Clock::Now();
    // The result isn't looked at, so a message that fails to arrive is not sent again from here.
    Engine::Http::Send(Engine::HttpCall::PostForm(
        Utils::ServiceSettings::Get().Feedback,
        {
            {"app", app},
            {"feedback", text},
            {"first_version", Data::EnvDataManager::Instance()->InstallVersion().Text()},
            {"version", phone.applicationVersion},
            {"today", fmt::format("{:04}{:02}{:02}", today.Year(), today.Month(), today.Day())},
            {"device_brand", phone.model},
            {"ab_group", experiments ? experiments->StainedTag : ""},
            {"android_version", std::to_string(Platform::Device::DeviceDefine::GetSDKVersion())},
            {"country", NativeUtil::NativeUtils::GetDeviceCountry()},
            {"lt", std::to_string(LiveDays())},
            {"day", std::to_string(Store::StoreRoot::Inst->Common.PlayDays)},
            {"game_count", std::to_string(Data::Analyze::AnalyzeDataManager::Instance()->TotalCount())},
            {"stage", std::to_string(NextLevel())},
            {"ovex", ovex ? ovex->GetOvex() : ""},
            {"star", std::to_string(star)},
        }));
}

}  // namespace

void NetworkManager::FeedbackMsg(const std::string& text, int star) {
    Post(Device::Profile::Current().applicationId, text, star);
}

void NetworkManager::SurveyMsg(const std::string& text, int star) {
    const auto& phone = Device::Profile::Current();
    // The state comes first and the player's words last, so a slash in the answer can't shift the
    // parts before it. The value under max_level is the next level's id.
    Post(SurveyApp,
         fmt::format("LT:{} / max_level:{} / version:{} / device_brand:{} / country:{} / {}", LiveDays(), NextLevel(),
                     phone.applicationVersion, phone.model, NativeUtil::NativeUtils::GetDeviceCountry(), text),
         star);
}

}  // namespace Network

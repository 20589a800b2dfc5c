/*
 * Carries calls from the game to the phone's A/B test library and the library's answers back. Init
 * sends the settings as JSON and sets up a listener; the answer arrives later in OnInitResult,
 * which turns isInited on. The handlers read the shared settings at the moment a message comes, so
 * they serve whichever Init was last. Release clears settings, flag and listener together, and
 * another Init may follow it.
 */
#include "platform/abtest/ABTestManager.h"

#include "device/Calls.h"
#include "device/Listener.h"
#include "engine/base/Log.h"
#include "platform/LibraryReports.h"
#include "platform/abtest/ABTestDebugTool.h"
#include "platform/abtest/OlderGroup.h"

namespace Varnholt::Orvik::ABTest::Runtime {

using Platform::LibraryReports::PassEvent;
using Platform::LibraryReports::PassProperty;

namespace {

constexpr const char* Receiver = "ABTestManager";

ABTestSettings settings;
bool isInited = false;
Engine::Handle<Device::Listener> receiver;

template <class Result = void, class... Args>
Result Call(std::string_view method, const Args&... args) {
    return Device::Call<Result>("com.varnholt.orvik.abtest.AbTestBridge", method, args...);
}

// The flag says that an answer has come, not that it was a good one: a "false" sets it, too. It is
// set before the callback, which may therefore already ask for values. A text that is no verdict
// counts as false.
void OnInitResult(const std::string& text) {
    isInited = true;
    if (settings.OnInitResult) settings.OnInitResult(Platform::LibraryReports::VerdictOf(text).value_or(false));
}

void SendEvent(const std::string& text) { PassEvent(text, settings.SendEvent); }
void SetUserProperty(const std::string& text) {
    PassProperty(text, "userPropertyKey", "userPropertyValue", settings.SetUserProperty);
}
void SetEventProperty(const std::string& text) {
    PassProperty(text, "eventPropertyKey", "eventPropertyValue", settings.SetEventProperty);
}

void WarnOfRelease(const char* function) {
    // Without a product id Init has not run yet, and an override at that point is no cause for an
    // error.
    if (settings.ProductId.empty() || settings.IsDebug) return;
    Engine::LogError("[ABTestLib]:: Dont call {} on release mode! This is debug only function.", function);
}

}  // namespace

// The callbacks stay on this side. CreateRemoteMode(3000) gives an abResultMode with mode 2 and
// waitTime 3000, local mode gives 1 and 0.
std::string ABTestSettings::SerializeToJSON() const {
    Engine::Json mode, json;
    mode.Set("mode", ResultMode.Mode);
    mode.Set("waitTime", ResultMode.WaitTimeMS);
    json.Set("productionId", ProductId);
    json.Set("defaultConfigFileName", std::string("abTest/abTestConfig.json"));
    json.Set("isDebug", IsDebug);
    json.Set("isShowLog", IsShowLog);
    json.Set("isDyeing", StainingEnabled);
    json.Set("abResultMode", mode);
    return json.Text();
}

void ABTestManager::Init(const ABTestSettings& newSettings) {
    // Has to precede "init", so that the library knows the older group before it chooses variants.
    if (std::string older = TakeOlderGroup(); !older.empty()) Call("mergeData", older);
    // A repeated Init without Release keeps the listener that is there.
    if (!receiver) {
        receiver = &Device::Listener::Create(Receiver)
                        .On("OnInitResult", OnInitResult)
                        .On("SendEvent", SendEvent)
                        .On("SetUserProperty", SetUserProperty)
                        .On("SetEventProperty", SetEventProperty);
    }
    // Settings and flag are in place before the call, since the handlers use them as soon as the
    // library speaks. Clearing the flag afterwards could wipe out an answer.
    settings = newSettings;
    isInited = false;
    Call("init", settings.SerializeToJSON());
}

void ABTestManager::Release() {
    isInited = false;
    settings = {};
    if (receiver) receiver->GetNode().Destroy();
}

bool ABTestManager::IsInited() { return isInited; }
const ABTestSettings& ABTestManager::GetAbTestSettings() { return settings; }

std::string ABTestManager::GetPlayerId() { return Call<std::string>("getGroupId"); }
std::string ABTestManager::GetCountry() { return Call<std::string>("getCountry"); }

void ABTestManager::SetAfParams(const std::string& afStatus, const std::string& mediaSource, const std::string& campaignId) {
    Call("setAfParams", afStatus, mediaSource, campaignId);
}

void ABTestManager::StainExperiment(const std::string& experiment) { Call("dyeingTag", experiment); }
std::string ABTestManager::GetStainedTag() { return Call<std::string>("getDyeingTag"); }
std::string ABTestManager::GetAllTag() { return Call<std::string>("getAllTag"); }

Engine::Json ABTestManager::GetExperimentValue(const std::string& experiment) {
    // The library's value may be of several types. One from which no Json can be built becomes a
    // null Json.
    return std::visit(
        [](const auto& value) {
            if constexpr (std::constructible_from<Engine::Json, decltype(value)>) return Engine::Json(value);
            else return Engine::Json();
        },
        Call<Device::Value>("getExperimentValue", experiment));
}

// Whole numbers are long ones here, however short they are written.
Engine::Json::Members ABTestManager::GetAllExperiments() {
    Engine::Json all = Engine::Json::Parse(Call<std::string>("getAbTestData"));
    auto* experiments = all.As<Engine::Json::Members>();
    if (!experiments) return {};
    // Json keeps 32-bit and 64-bit numbers apart, so a 2 read as the short kind would be missed by
    // whoever asks for std::int64_t, as AbTestMgr::SetData does.
    for (auto& [key, value] : *experiments) {
        if (const auto* number = value.As<std::int32_t>()) value = std::int64_t{*number};
    }
    return std::move(*experiments);
}

void ABTestManager::ForceSetPlayerId(const std::string& id) {
    WarnOfRelease("ForceSetPlayerID");
    Call("setGroupId", id);
}

void ABTestManager::ForceSetCountry(const std::string& country) {
    WarnOfRelease("ForceSetCountry");
    Call("setCountry", country);
}

// Changes the flag on this side alone and tells the library nothing. The next Init or Release
// replaces it.
void ABTestManager::ForceSetDebugMode() { settings.IsDebug = true; }

Engine::Routine ABTestManager::ShowDebugTool(std::string configPath, std::string country) {
    return ABTestDebugTool::Show(std::move(configPath), std::move(country));
}

}  // namespace Varnholt::Orvik::ABTest::Runtime

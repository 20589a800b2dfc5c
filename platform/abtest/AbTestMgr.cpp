/*
 * Starts the A/B test library for this game and turns its answers into the numbers in Values. Init
 * comes first, then InitSuccess waits for the answer and fills the tags and, through SetData, the
 * values. If no answer comes in time, Values keeps the defaults from the header. The remaining
 * methods ask for the group or decide by the installed version.
 */
#include "platform/abtest/AbTestMgr.h"

#include "analytics/AnalyzeMgr.h"
#include "core/log/Log.h"
#include "engine/time/Clock.h"
#include "platform/PlatformDefine.h"
#include "platform/abtest/ABTestManager.h"
#include "progress/days/EnvDataManager.h"

namespace Platform::AbTest {

using Analyze::AnalyzeMgr;
using Varnholt::Orvik::ABTest::Runtime::ABTestManager;
using Varnholt::Orvik::ABTest::Runtime::ABTestResultMode;

namespace {

const Engine::Version FirstWithAttGuide{1, 3, 0}, FirstWithInterTest{1, 4, 0};  // as the player installed it

void SetAfParams(const AnalyzeMgr::AfData& source) {
    ABTestManager::SetAfParams(source.AfStatus.value_or(""), source.MediaSource.value_or(""), source.CampaignId.value_or(""));
}

}  // namespace

Engine::Routine AbTestMgr::ShowDebugTool() { co_await Engine::NextFrame(); }

void AbTestMgr::Init() {
    ABTestManager::Init({
        .ProductId = PlatformDefine::ProductionId,
        .StainingEnabled = true,
        .ResultMode = ABTestResultMode::CreateLocalMode(),
        .SendEvent = AnalyzeMgr::SendEventCheckZqt,
        .SetUserProperty = AnalyzeMgr::SetUserProperty,
        .SetEventProperty = AnalyzeMgr::SetEventProperty,
    });
    // What is known about the player's source goes to the library at once; the same function is
    // handed on for the data that arrives later.
    SetAfParams(AnalyzeMgr::GetAfData());
    AnalyzeMgr::GetAfDataAsync(SetAfParams);
}

// The start waits for this, and must not wait for ever: without an answer everybody gets the usual game.
Engine::Routine AbTestMgr::InitSuccess() {
    constexpr double Patience = 5;  // seconds
    double end = Engine::Clock::RealTime() + Patience;
    co_await Engine::NextFrame();
    // Started at second 100, the wait ends with the answer or at the first check after second 105.
    co_await Engine::Until([&] { return ABTestManager::IsInited() || Engine::Clock::RealTime() > end; });
    if (!ABTestManager::IsInited()) {
        Engine::LogInfo("[AbTestMgr] No answer after {} seconds", Patience);
        co_return;
    }
    StainedTag = ABTestManager::GetStainedTag();
    AllTag = ABTestManager::GetAllTag();
    SetData();
}

void AbTestMgr::SetData() {
    for (const auto& [experiment, value] : ABTestManager::GetAllExperiments()) {
        // Fields offers every member with its name, and the one named like the experiment takes
        // the value. Experiments unknown to the game fall through, and a value that is no whole
        // number leaves the default.
        auto take = [&](std::string_view name, std::int64_t& variant) {
            if (name != experiment) return;
            if (const auto* number = value.As<std::int64_t>()) variant = *number;
            else Log::D::Error("[AbTestMgr] Failed to set {0}, {1}", experiment, value.Text() + " is no whole number");
        };
        Values.Fields(take);
    }
    // After the loop, or the library's value would win.
    Values.new_user_ad_interstitial = 0;  // that one is over
}

const std::string& AbTestMgr::GetGroupId() {
    static std::string id;
    // Asks again as long as the answer is empty; the first other one is kept until the game ends.
    if (id.empty()) id = ABTestManager::GetPlayerId();
    return id;
}

bool AbTestMgr::IsNewUserAdInterstitialEnabled() {
    // An installation of 1.3.9 gives false, one of 1.4.0 true.
    return Data::EnvDataManager::Instance()->InstallVersion() >= FirstWithInterTest;
}

void AbTestMgr::StainAttExperiment() {
    const auto& env = *Data::EnvDataManager::Instance();
    if (env.IsFirstSession() && env.InstallVersion() >= FirstWithAttGuide) ABTestManager::StainExperiment("new_att_guide");
}

}  // namespace Platform::AbTest

#include "analytics/AnalyzeMgr.h"

#include <string>
#include <utility>
#include <vector>

#include "analytics/AnalyzeDataManager.h"
#include "analytics/GameAnalytics.h"
#include "core/start/EnvDataManager.h"

using Varnholt::Orvik::Analytics::Runtime::GameAnalytics;

namespace Platform::Analyze {
namespace {

bool isCreated = false;
std::vector<GameAnalytics::Event> early;  // reported before that
int lastTotalTime = 0;

}  // namespace

void AnalyzeMgr::Create() {
    isCreated = true;
    for (const auto& event : std::exchange(early, {})) GameAnalytics::SendEvent(event);
}

void AnalyzeMgr::SendPerfMonitor(int totalTime, std::string_view step) {
    const auto* env = Data::EnvDataManager::Instance();
    GameAnalytics::Event event{"perf_monitor",
                               {{"type", "app_start"},
                                {"step", std::string(step)},
                                {"cost_time", totalTime - std::exchange(lastTotalTime, totalTime)},
                                {"total_time", totalTime},
                                {"first_ses", !env || env->IsFirstSession() ? "true" : "false"}}};
    if (isCreated) GameAnalytics::SendEvent(event);
    else early.push_back(std::move(event));
}

void AnalyzeMgr::SendTimeCheck(int minutes) {
    constexpr int FirstCounted = 10;
    if (minutes >= FirstCounted) Data::Analyze::AnalyzeDataManager::Instance()->AddTime10Monitor();
}

}  // namespace Platform::Analyze

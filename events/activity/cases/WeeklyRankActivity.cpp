#include "events/activity/cases/WeeklyRankActivity.h"

#include "analytics/AnalyzeMgr.h"
#include "core/message/Messager.h"
#include "engine/time/Clock.h"
#include "events/activity/ActivityManager.h"
#include "events/contest/WeeklyRankDataManager.h"
#include "events/contest/WeeklyRankHandler.h"
#include "ui/home/GameNavigation.h"

namespace Logic::Activity::Case {

using Data::WeeklyRank::WeeklyRankDataManager;
using Message::MessageCmd;
using Message::Messager;

// A week that was played does not come again when the clock is set back a little: the next one is waited for.
ActivityRef WeeklyRankActivity::FindWait() {
    constexpr int Sunday = 0, Days = 7;
    const auto& events = *Data::Activity::ActivityDataManager::Instance();
    Engine::DateTime start = Engine::Clock::Now().Date().ToWeekDay(Sunday);
    while (events.IsRoundPlayed(ActivityType::WeeklyRank, start.DaysSince1970())) start = start.AddDays(Days);
    return WindowSearch::Compute(ActivityType::WeeklyRank, start, Days * 24 * 60 * 60);
}

bool WeeklyRankActivity::Enter(OneActivityData& event, bool isFirst) {
    if (isFirst) WeeklyRankDataManager::Instance()->ResetOnStart(event.StartTime);
    return true;
}

// The player who looks at its page takes part at once.
void WeeklyRankActivity::CheckStartGuide(OneActivityData& event) {
    using UI::GameNavigation::GameNavigationBarPage;
    auto* bar = GameNavigationBarPage::Instance();
    if (!bar || !GameNavigationBarPage::IsOpening() || !bar->IsPageOpening(UI::UIType::WeeklyContestMain)) return;
    ActivityManager::Instance()->NextState(event);
    WeeklyRankDataManager::Instance()->OpenActivity();
    Messager::Dispatch(MessageCmd::RefreshWeeklyBoard);
}

// A week in which the player took no part has nothing to show. The others have played to its end,
// also while the game was in the background.
void WeeklyRankActivity::CheckEndGuide(OneActivityData& event, bool /*init*/) {
    auto& contest = *WeeklyRankDataManager::Instance();
    if (!contest.IsOpening()) return ActivityManager::Instance()->NextState(event);
    contest.UpdateRobot();
    if (!std::exchange(contest.WaitEnd(), true)) {
        contest.UpdateForEnd();
        Platform::Analyze::AnalyzeMgr::SendRankReview(event.StartTime);
    }
    Messager::Dispatch(MessageCmd::ActivityWaitEnd, ActivityType::WeeklyRank);
    Handler::WeeklyRankHandler::SetNeedShowRedPoint(true);
}

}  // namespace Logic::Activity::Case

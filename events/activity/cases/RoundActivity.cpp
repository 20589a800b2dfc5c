/*
 * Drives events that follow the calendar, from the search for a round to its disappearance from
 * the map. FindWait picks the next round that can be joined. At the end CheckEndGuide calls Stop,
 * then CheckLeave or LeaveMap decides whether the round may go; only then do Leave and the next
 * state follow.
 */
#include "events/activity/cases/RoundActivity.h"

#include <algorithm>

#include "core/log/Log.h"
#include "events/activity/ActivityManager.h"
#include "events/activity/EventTimes.h"
#include "events/activity/LiveEvent.h"
#include "guide/GuideManager.h"
#include "ui/framework/UIManager.h"

namespace Logic::Activity::Case {

using Config::ConfNormalCDActivity;
using Data::Activity::ActivityDataManager;
using Guide::GuideManager;

namespace {

// The last of every few rounds that has begun. Rounds of one kind begin in the order of their rows.
std::size_t SkipOldRounds(const std::vector<int>& rounds, std::int64_t now) {
    constexpr std::size_t Step = 5;
    std::size_t from = 0;
    for (std::size_t i = 0; i < rounds.size(); i += Step) {
        // Only every fifth round is looked at. If rounds 0 to 7 of 12 have begun, 0 and 5 pass, 10
        // stops the loop, and the search starts at 5. An empty list gives 0.
        if (ToSeconds(ConfNormalCDActivity::Get(rounds[i])->StartTime) > now) break;
        from = i;
    }
    return from;
}

}  // namespace

ActivityRef RoundActivity::FindWait() {
    if (!WindowSearch::IsUnlocked(type_) || !WindowSearch::IsFree(type_)) return nullptr;
    const std::vector<int>& rounds = ActivityDataManager::Instance()->GetActivityCheckList(type_);
    std::int64_t now = Now();
    for (std::size_t i = SkipOldRounds(rounds, now); i < rounds.size(); ++i) {
        const auto& round = *ConfNormalCDActivity::Get(rounds[i]);
        std::int64_t start = ToSeconds(round.StartTime), end = ToSeconds(round.EndTime);
        // A round to come can always be joined. One that has begun needs both its end and its
        // deadline not yet past, so a late player is given the following round.
        bool canJoin = start > now || (end >= now && ToSeconds(round.DeadLine) >= now);
        if (canJoin && start < end) return WindowSearch::Make(type_, start, end, round.Round, round.ID);
    }
    return nullptr;
}

void RoundActivity::OfferStart() const {
    if (auto* guide = GuideManager::Instance()) guide->CheckEventStart(type_);
}

void RoundActivity::RemindOfStart(OneActivityData& event, bool isAnswered) const {
    if (event.State == ActivityState::Opening && !isAnswered) OfferStart();
}

int RoundActivity::Theme(const OneActivityData& event) {
    if (const auto* round = RoundOf(event)) return round->Theme;
    Log::D::Error("[ConfNormalCDActivity] Config is null, id is {0}", event.TableId);
    return 0;
}

void RoundActivity::CheckEndGuide(OneActivityData& event, bool init) {
    if (auto* guide = GuideManager::Instance()) guide->ClearCheckByActivityType(type_);
    Stop();
    // On init the round tries to leave at once, without regard to its IconTime.
    init ? LeaveMap(event) : CheckLeave(event);
}

void RoundActivity::CheckLeave(OneActivityData& event) {
    const auto* round = RoundOf(event);
    bool isClockWrong = Now() < event.StartTime;  // it comes back with the right one
    // After its end a round stays until IconTime, unless its row is gone or the clock stands
    // before its start.
    if (!round || isClockWrong || Now() > ToSeconds(round->IconTime)) LeaveMap(event);
}

// A round whose dialog or page lies open ends when that is closed: the next one must not begin under the player's hands.
void RoundActivity::LeaveMap(OneActivityData& event) {
    // Each early return leaves the state as it is, so the round goes only when a later call finds
    // nothing in the way.
    if (OwesPrize()) return;
    const auto& round = *Data::Activity::FindLiveEvent(type_);
    auto* pages = UI::UIManager::Instance();
    if (pages && (pages->CheckPageIsOpening(round.StartPage) || pages->CheckPageIsOpening(round.MainPage))) return;
    // Leave must precede NextState, since the next round may begin there.
    Leave();
    ActivityManager::Instance()->NextState(event);
}

}  // namespace Logic::Activity::Case

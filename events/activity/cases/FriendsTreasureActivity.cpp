/*
 * Opens a treasure event that is not taken from calendar rounds: its window starts with the
 * current date and lasts a configured number of days. FindWait proposes it while no round is
 * counted, Enter fixes its end and opens it the first time, and the guide steps pass its start and
 * end on.
 */
#include "events/activity/cases/FriendsTreasureActivity.h"

#include "core/config/EventTables.h"
#include "engine/time/Clock.h"
#include "events/treasure/FriendsTreasureDataManager.h"
#include "events/treasure/FriendsTreasureHandler.h"
#include "guide/GuideManager.h"
#include "progress/days/EnvDataManager.h"

namespace Logic::Activity::Case {

using Data::FriendsTreasure::FriendsTreasureDataManager;
using Guide::GuideManager;

namespace {

std::int64_t TreasureLength() {
    const auto* common = Config::ConfFriendsTreasureCommon::Get(0);
    constexpr std::int64_t Day = 24 * 60 * 60;
    // Without the config row it lasts 7 days, which is 7 * 86,400 = 604,800 seconds.
    return (common ? common->Duration : 7) * Day;
}

}  // namespace

// It comes once, and so not on a day that may be a wrong one.
ActivityRef FriendsTreasureActivity::FindWait() {
    bool isInDoubt = Data::EnvDataManager::Instance()->IsClockInDoubt();
    if (isInDoubt || FriendsTreasureDataManager::Instance()->Round() >= 1) return nullptr;
    return WindowSearch::Compute(ActivityType::FriendsTreasure, Engine::Clock::Now().Date(), TreasureLength());
}

bool FriendsTreasureActivity::Enter(OneActivityData& event, bool isFirst) {
    // The end is worked out anew at each entry, so a changed Duration also reaches an event
    // already begun. Without the row the event keeps the end it has.
    if (Config::ConfFriendsTreasureCommon::Get(0)) event.EndTime = event.StartTime + TreasureLength();
    if (isFirst) {
        FriendsTreasureDataManager::Instance()->OpenNewActivity();
        Handler::FriendsTreasureHandler::OpenActivity();
    }
    return true;
}

void FriendsTreasureActivity::CheckStartGuide(OneActivityData& event) {
    if (auto* guide = GuideManager::Instance()) guide->CheckFriendsTreasure(event);
}

void FriendsTreasureActivity::CheckEndGuide(OneActivityData&, bool /*init*/) { Handler::FriendsTreasureHandler::CloseActivity(); }

void FriendsTreasureActivity::Forget() { FriendsTreasureDataManager::Instance()->ForgetActivity(); }

}  // namespace Logic::Activity::Case

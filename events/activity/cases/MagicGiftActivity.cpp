/*
 * Opens a gift event between two configured hours on the configured weekdays. FindWait looks at
 * the current day only, so on another day, or after the closing hour, there is nothing to wait
 * for. Enter resets the data once and repeats the pop-up while it is unanswered; the guide steps
 * open and close the event.
 */
#include "events/activity/cases/MagicGiftActivity.h"

#include <algorithm>

#include "core/message/Messager.h"
#include "events/activity/EventTimes.h"
#include "events/gift/MagicGiftDataMgr.h"
#include "events/gift/MagicGiftHandler.h"
#include "guide/GuideManager.h"

namespace Logic::Activity::Case {

using Data::MagicGift::MagicGiftDataMgr;
using Guide::GuideManager;
using Message::MessageCmd;
using Message::Messager;

ActivityRef MagicGiftActivity::FindWait() {
    constexpr int Hour = 60 * 60;
    const auto* common = Config::ConfMagicGiftCommon::Get(0);
    Engine::DateTime now = Engine::Clock::Now();
    if (!common || std::ranges::find(common->DayOfWeekGroup, now.WeekDay()) == common->DayOfWeekGroup.end()) return nullptr;
    if (now >= now.Date().AddSeconds(common->EndTime * Hour)) return nullptr;
    // With StartTime 10 and EndTime 22 the window begins 36,000 seconds after midnight and lasts
    // 43,200. Before 10 it is already returned as a window to come; from 22 on, the check above
    // ends the search.
    return WindowSearch::Compute(ActivityType::MagicGift, now.Date().AddSeconds(common->StartTime * Hour),
                                 (common->EndTime - common->StartTime) * Hour);
}

bool MagicGiftActivity::Enter(OneActivityData& event, bool isFirst) {
    auto& gift = *MagicGiftDataMgr::Instance();
    if (isFirst) gift.ResetOnStart();
    auto* guide = GuideManager::Instance();
    if (guide && event.State == ActivityState::Opening && !gift.HasOperateMagicEnterDlg()) guide->CheckEventStart(event.Type);
    return true;
}

void MagicGiftActivity::CheckStartGuide(OneActivityData& event) {
    Handler::MagicGiftHandler::OpenActivity();
    if (auto* guide = GuideManager::Instance()) guide->CheckEventStart(event.Type);
}

void MagicGiftActivity::CheckEndGuide(OneActivityData&, bool /*init*/) {
    Messager::Dispatch(MessageCmd::InitMagicGiftIcon, false);
    Handler::MagicGiftHandler::CloseActivity();
}

}  // namespace Logic::Activity::Case

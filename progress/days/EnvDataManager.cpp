/*
 * Keeps the installation's data from the save in memory and watches the date. Init must run before
 * InitCrossDay, because the comparison needs the last day from the save. When the date differs,
 * the daily counts are reset first, then the message goes out, then the handlers apply their
 * rules. Days of play are counted apart from this, by CheckLiveDay.
 */
#include "progress/days/EnvDataManager.h"

#include "core/message/Messager.h"
#include "core/store/StoreRoot.h"
#include "core/store/records/CommonData.h"
#include "core/store/records/ShopData.h"
#include "device/Profile.h"
#include "engine/time/Clock.h"
#include "progress/handler/CommonHandler.h"
#include "progress/handler/ShopHandler.h"
#include "progress/handler/TaskHandler.h"

using Engine::Clock;
using Engine::DateTime;
using Engine::Version;
using Message::MessageCmd;
using Message::Messager;

namespace Data {
namespace {

constexpr int SupportDays = 5;

Store::CommonData& Common() { return Store::StoreRoot::Inst->Common; }

DateTime DayToDate(int days) { return DateTime::FromMs(days * DateTime::MsPerDay); }

}  // namespace

void EnvDataManager::Init() {
    Store::CommonData& common = Common();
    installTime_ = common.InstallTime;
    installVersion_ = Version::Parse(common.InstallVersion).value_or(Version());
    curVersion_ = Version::Parse(Device::Profile::Current().applicationVersion).value_or(Version());
    // A new save has seen no day yet: the first look must find one.
    lastDayTime_ = common.LastDayTime != 0 ? DayToDate(common.LastDayTime) : Clock::Now().AddDays(-1);
    // This may still be the count of an earlier day; CheckCrossDay sets it to 1 if the date has
    // changed.
    sessionCountToday_ = ++common.SessionCountToday;
    isFirstSession_ = std::exchange(common.IsFirstSession, false);
}

void EnvDataManager::Release() { Messager::Remove(MessageCmd::OnUpdate, this, &EnvDataManager::CheckCrossDay); }

void EnvDataManager::InitCrossDay() {
    CheckCrossDay();
    Messager::Add(MessageCmd::OnUpdate, this, &EnvDataManager::CheckCrossDay);
}

void EnvDataManager::CheckCrossDay() {
    constexpr double SetRight = 60;  // seconds by which clocks go back by themselves, also just after midnight
    DateTime now = Clock::Now();
    // If the day changed at 00:00:10 and the clock is then corrected to 23:59:50, it is 20 seconds
    // behind and nothing happens. Otherwise the day would change back and soon forward again.
    bool isSetRight = now < lastDayTime_ && lastDayTime_ - now < SetRight;
    if (now.Date() == lastDayTime_.Date() || isSetRight) return;
    Store::CommonData& common = Common();
    if (common.LastDayTime != 0) isFirstSession_ = false;  // a new save has seen no day yet
    int today = now.DaysSince1970();
    int days = today - lastDayTime_.DaysSince1970();
    common.PlayDays = today - installTime_.DaysSince1970();
    common.DayBefore = lastDayTime_.DaysSince1970();
    common.LastDayTime = today;
    common.SessionCountToday = sessionCountToday_ = 1;
    common.IsLiveDay = false;
    // Set before the message, so that a listener that looks at the date again does not start the
    // same day twice.
    lastDayTime_ = now;
    // Listeners still see what the rules have left of the last day.
    Messager::Dispatch(MessageCmd::OnCrossDay, days);
    Handler::CommonHandler::OnCrossDay(days);
    Handler::TaskHandler::OnCrossDay();
    Handler::ShopHandler::OnCrossDay();
}

bool EnvDataManager::IsClockInDoubt() const {
    DateTime today = Clock::Now().Date(), last = lastDayTime_.Date();
    // Once today is the last day seen, the one before it is compared. If today is the 10th, an
    // earlier look at the 11th is accepted, one at the 12th is not.
    DateTime before = last == today ? DayToDate(Common().DayBefore) : last;
    return today.AddDays(1) < before;  // who travels west has a day twice
}

void EnvDataManager::CheckLiveDay() {
    // CheckCrossDay clears the flag, so further calls on the same day count nothing.
    if (std::exchange(Common().IsLiveDay, true)) return;
    ++Common().LiveDays;
    ++Store::StoreRoot::Inst->Shop.AdRemoveDay;
    ++Store::StoreRoot::Inst->Shop.ShowSpecialOfferDay;
}

bool EnvDataManager::HasDayBegun() { return Common().IsLiveDay; }

void EnvDataManager::UpdateLastOpenAIHelpTime() { Common().LastOpenAIHelpTime = Clock::Now(); }

bool EnvDataManager::CanLauncherInitAIHelp() const { return Common().LastOpenAIHelpTime > Clock::Now().AddDays(-SupportDays); }

}  // namespace Data

/*
 * Holds the save against what the diary kept of earlier evenings, and tells a fault where a day
 * has not brought what it should. Hear adds chests from the event reports while the game runs;
 * Count then compares, and stores the new totals for the next evening. The counts lie in the
 * diary's Life, so they outlast this object.
 */
#include "autoplay/life/Harvest.h"

#include <fmt/format.h>

#include <utility>

#include "core/store/AllRecords.h"
#include "core/store/StoreRoot.h"
#include "device/EventLog.h"

namespace Game {

using Data::Unlock::UnlockState;

Harvest::Harvest(Diary& diary) : diary_(diary) { Device::OnEvent.Add({this, &Harvest::Hear}); }

Harvest::~Harvest() { Device::OnEvent.Remove({this, &Harvest::Hear}); }

void Harvest::Hear(const std::string& report) {
    if (report.find("\"quest_daily_group_end\"") != std::string::npos) ++diary_.Life.Daily.Chests;
}

void Harvest::Count() {
    constexpr int FirstDays = 5, MostDaysForAChest = 4;
    const Store::StoreRoot& save = *Store::StoreRoot::Inst;
    Diary::DailyGains& days = diary_.Life.Daily;
    const int day = diary_.Life.Day();
    if (save.Common.LiveDays != day) diary_.Fault("a day doesn't count", fmt::format("{} of {} did", save.Common.LiveDays, day));

    const int groups = save.Task.DailyTaskGroupTotal;
    // The first evening finds 0 here and has nothing to compare; it just leaves its total.
    if (int before = std::exchange(days.Groups, groups); before > 0) {
        if (groups == before) diary_.Fault("a day brings no quests");
        // With six such days, one chest is a fault (4 < 6), while two suffice up to the eighth (8
        // < 8 fails).
        if (++days.Quests > FirstDays && days.Chests * MostDaysForAChest < days.Quests)
            diary_.Fault("the quests of a day are too much for it",
                         fmt::format("{} chests in {} days", days.Chests, days.Quests));
    }

    // Who follows another invitation into a hard level may spend the whole evening there.
    const bool isInvited = save.Unlock.DcUnlockState != UnlockState::Unlock || save.DailyChallenge.HasPopWindowToday;
    // While the challenge is locked the day counts as invited, so the row begins after the
    // unlocking.
    days.Uninvited = isInvited ? 0 : days.Uninvited + 1;
    if (days.Uninvited > 1) diary_.Fault("a day brings no challenge, like the one before");
    days.Medals = save.DailyChallenge.TotalMedalCount;
}

}  // namespace Game

/*
 * Builds the notifications for the player's absence in three separate lists: from the table of
 * weekly rules, for the weekly contest and for the treasure event. Each builder leaves out what is
 * already past, turns table rows into entries with Make, and at the end stamps its extras on the
 * whole list. Contest and treasure ids start from number ranges of their own. The lists are only
 * returned; nothing is scheduled here.
 */
#include "platform/push/Reminders.h"

#include <algorithm>

#include "core/config/DeviceTables.h"
#include "core/config/EventTables.h"
#include "core/locale/LocaleManager.h"
#include "core/utils/DateTimeExtension.h"
#include "engine/base/Random.h"
#include "engine/time/Clock.h"
#include "events/activity/ActivityDataManager.h"
#include "events/contest/WeeklyRankDataManager.h"
#include "events/treasure/FriendsTreasureDataManager.h"
#include "events/treasure/FriendsTreasureHandler.h"

namespace Platform::Push {
namespace {

using Data::Activity::ActivityDataManager;
using Data::Activity::ActivityState;
using Data::Activity::ActivityType;
using Data::WeeklyRank::WeeklyRankDataManager;
using Engine::DateTime;

constexpr int Saturday = 6, Week = 7;  // days
constexpr double Hour = 60 * 60;

DateTime At(DateTime day, double hour) { return day.Date().AddSeconds(hour * Hour); }

NotificationData Make(int id, DateTime when, int textKey, int title, int text) {
    // Key 0 stands for no text and gives an empty string instead of a lookup.
    auto words = [](int key) { return key ? Locale::LocaleManager::Translate(std::to_string(key)) : ""; };
    NotificationData made;
    made.id = std::to_string(id);
    made.alarmTime = when.UnixMs();
    made.contentMap.Set(std::to_string(textKey), {words(title), words(text), {}, {}});
    return made;
}

NotificationData Make(int id, DateTime when, int title, int text) {
    // Joins both keys into one: title 12 with text 345 gives 120345. Two pairs cannot share a key
    // while text keys stay below 10000.
    constexpr int Keys = 10000;
    return Make(id, when, title * Keys + text, title, text);
}

void SetPictures(NotificationData& notification, const std::string& icon, const std::string& image) {
    for (auto& [key, content] : notification.contentMap) {
        content.largeIcon = icon;
        content.contentImage = image;
    }
}

// --- the contest of the week

// The player's place on the board if he stays away until then.
struct Forecast {
    // Falling is 0 or 1 because it is added as a number. In Id it is the last digit. In Row the
    // first place has row 0 alone and each later place has two: place 2 has rows 1 and 2, place 3
    // has rows 3 and 4, the second of each pair being for a fall.
    int place, isFalling = 0;
    int Id(int kind) const { return kind + place * 100 + isFalling; }
    int Row() const { return place == 1 ? 0 : place * 2 - 3 + isFalling; }
};

Forecast ForecastFor(DateTime then) {
    auto& contest = *WeeklyRankDataManager::Instance();
    int place = contest.PredictRank(static_cast<int>((then - Engine::Clock::Now()) / 60));
    return {place, place > contest.GetSelfRank()};
}

// Its words for Monday to Saturday; the last ones are those of the week's first and last hours.
int TextOf(const Config::ConfRankNormal& row, int weekDay) {
    // Monday is entry 0, and day 0 asks for the last entry. A day beyond the list gives 0, which
    // Make shows as empty text, so a short row does no harm to the index.
    const std::vector<int>& texts = row.WeekText;
    if (texts.empty()) return 0;
    if (weekDay == 0) return texts.back();
    return weekDay <= static_cast<int>(texts.size()) ? texts[static_cast<std::size_t>(weekDay - 1)] : 0;
}

// The kind is the base of the id, and textDay picks the words apart from the date, so that the
// last call can ask for day 0. A forecast without a table row adds nothing.
void AddStanding(Notifications& list, DateTime then, int kind, int textDay) {
    Forecast forecast = ForecastFor(then);
    const auto* row = Config::ConfRankNormal::Get(forecast.Row());
    if (!row) return;
    list.push_back(Make(forecast.Id(kind), then, row->RankText, TextOf(*row, textDay)));
    SetPictures(list.back(), row->Icon, row->ContentImage);
}

// Each noon that is left, and a last call.
void AddWeek(Notifications& list, DateTime now) {
    constexpr int Daily = 1'000'000, Closing = 1'080'000, PerDay = 10'000, Noon = 12, LastCall = 17;
    DateTime end = At(now.ToWeekDay(Saturday), LastCall);
    if (now >= end) return;
    // From noon on, today is passed over. On Wednesday at 13:00 the loop starts at day 4 and adds
    // three noons; on Saturday at 13:00 it adds none and only the last call remains. Day 3 at
    // place 2 and falling has id 1,030,201, so days stay apart while places are below 100.
    for (int day = now.WeekDay() + (now.Hour() >= Noon); day <= Saturday; ++day)
        AddStanding(list, At(now.ToWeekDay(day), Noon), Daily + day * PerDay, day);
    AddStanding(list, end, Closing, 0);
}

// On Sunday a new week begins, and the result of the old one can be seen.
void AddNextWeek(Notifications& list, DateTime now, bool isOpening) {
    constexpr int NextTurn = 1'090'000, Morning = 10, OtherPlaces = 4;
    auto& contest = *WeeklyRankDataManager::Instance();
    // During the event this is the coming Sunday: on Wednesday 7 - 3 = 4 days ahead, on a Sunday a
    // full week. Otherwise it is today, and the check below lets it through only on a Sunday
    // before ten, with a contest that started at most seven days ago.
    DateTime then = At(now.AddDays(isOpening ? Week - now.WeekDay() : 0), Morning);
    if (!isOpening) {
        int daysAgo = now.DaysSince1970() - DateTime::FromMs(contest.StartTime() * DateTime::MsPerSecond).DaysSince1970();
        if (now.WeekDay() != 0 || now >= then || daysAgo > Week) return;
    }
    // Who took no part has won nothing.
    Forecast forecast = contest.IsOpening() ? ForecastFor(then) : Forecast{OtherPlaces};
    // Places from the fourth on share row 4, but the id keeps the real place: a forecast of 6
    // reads row 4 and gets 1,090,600 or 1,090,601.
    const auto* row = Config::ConfRankEnd::Get(std::min(forecast.place, OtherPlaces));
    if (!row) return;
    list.push_back(Make(forecast.Id(NextTurn), then, row->Title, row->Content));
    SetPictures(list.back(), row->Icon, row->ContentImage);
}

// Reaches only what is already in the list, so the builders call it after their last push_back.
void SetExtra(Notifications& list, const char* key, const char* value) {
    for (NotificationData& notification : list) notification.extension.Set(key, value);
}

}  // namespace

// A reminder that comes once covers the six days ahead; one that repeats takes over from there.
Notifications WeeklyReminders() {
    enum Type { Once, Weekly, Off };
    constexpr int DaysAhead = 6;
    DateTime now = Engine::Clock::Now(), limit = now.Date().AddDays(DaysAhead);
    Notifications list;
    for (const auto& [id, rule] : Config::ConfPushRules::Data) {
        if (rule.Type == Off || rule.TextKey.empty()) continue;
        // The next time the rule falls due, strictly after now: a moment that has passed, or is
        // this very one, moves on by a week.
        DateTime then = At(now, rule.Time).ToWeekDay(Utils::DateTimeExtension::IntToDayOfWeek(rule.Day));
        if (then <= now) then = then.AddDays(Week);
        // On Monday at 9:00 the limit is Sunday at 0:00. A single reminder for Wednesday stays,
        // while a weekly one for Wednesday starts a week later, so the two do not ring together.
        // For Sunday noon the single one is dropped and the weekly one begins at once.
        if (rule.Type == Weekly && then < limit) then = then.AddDays(Week);
        if (rule.Type == Once && then > limit) continue;

        // One draw picks both text and title, so that they belong together. Where there are fewer
        // titles than texts, a draw beyond them takes the first title. The check for an empty
        // TextKey above is what makes the draw possible.
        auto drawn = static_cast<std::size_t>(Engine::RandomInt(0, static_cast<int>(rule.TextKey.size())));
        int title = rule.Title.empty() ? 0 : rule.Title[drawn < rule.Title.size() ? drawn : 0];
        list.push_back(Make(rule.ID, then, rule.TextKey[drawn], title, rule.TextKey[drawn]));
        list.back().isRepeat = rule.Type == Weekly;
        list.back().repeatInterval = Week * DateTime::MsPerDay;
        list.back().disturbType = rule.Type == Weekly ? DisturbType::None : DisturbType::Today;
    }
    SetExtra(list, PushDefine::CommonKey, PushDefine::CommonValue);
    return list;
}

Notifications ContestReminders() {
    const auto& events = *ActivityDataManager::Instance();
    if (events.GetActivityUnlock(ActivityType::WeeklyRank) != Data::Unlock::UnlockState::Unlock) return {};
    DateTime now = Engine::Clock::Now();
    bool isOpening = events.IsState(ActivityType::WeeklyRank, ActivityState::Opening);
    Notifications list;
    // The daily standings need both the event and the contest itself to be open. The Sunday notice
    // is tried in either case, since it has its own rule for a closed event.
    if (isOpening && WeeklyRankDataManager::Instance()->IsOpening()) AddWeek(list, now);
    AddNextWeek(list, now, isOpening);
    SetExtra(list, PushDefine::RankKey, PushDefine::RankValue);
    return list;
}

// Days of the event count from its start as the clock in Greenwich showed it.
Notifications TreasureReminders() {
    constexpr int FirstId = 200'000, PerRound = 100, Evening = 20;
    const auto* event = ActivityDataManager::Instance()->GetSimpleActivity(ActivityType::FriendsTreasure);
    if (!event || event->State != ActivityState::Opening || Handler::FriendsTreasureHandler::CheckCollectAllCards()) return {};
    DateTime now = Engine::Clock::Now();
    DateTime start = DateTime::FromMs(DateTime::FromMs(event->StartTime * DateTime::MsPerSecond).UnixMs());
    // The first day of the event is day 1, not 0: with a start on the 3rd, the 5th is day 3.
    int today = now.DaysSince1970() - start.DaysSince1970() + 1;
    int round = Data::FriendsTreasure::FriendsTreasureDataManager::Instance()->Round();
    Notifications list;
    for (const auto& [id, row] : Config::ConfFriendsTreasurePush::Data) {
        // Today's row still counts until 20:00.
        if (row.Day < today || (row.Day == today && now.Hour() >= Evening)) continue;
        DateTime then = start.AddDays(row.Day - 1).AddSeconds(Evening * Hour);
        // Round 4, day 3 gives 200,403. Rounds stay apart while an event has fewer than 100 days.
        list.push_back(Make(FirstId + round * PerRound + row.Day, then, row.Title, row.Content));
        SetPictures(list.back(), "notification_large", "friends_treasure");
    }
    SetExtra(list, PushDefine::FriendsShipKey, PushDefine::FriendsShipValue);
    return list;
}

}  // namespace Platform::Push

/*
 * Turns short calendar rules into dated table rows. Rules for rounds repeat an event at a fixed
 * distance up to the last year; rules for offers lay a span around certain days of each year,
 * which may be a date, a weekday of a month or Easter. A bad rule is reported and ends its own
 * file: rows added before it stay, and the other file is still followed.
 */
#include "content/compiler/Calendar.h"

#include <algorithm>
#include <iterator>

#include "content/compiler/Problem.h"
#include "core/store/SavedEnums.h"
#include "engine/base/FromText.h"
#include "engine/time/DateTime.h"

namespace Content {
namespace {

using Engine::DateTime;

constexpr int FirstYear = 2025, LastYear = 2045;

// A cell that must be there and say something of that kind.
template <class T>
T Cell(const TableText::Row& rule, const char* column) {
    auto cell = rule.cells.find(column);
    T value{};
    // A missing column and a text that does not convert end in the same problem, which names the
    // rule's line.
    if (cell != rule.cells.end() && Engine::FromText(std::string_view(cell->second), value)) return value;
    throw Problem(rule.file, rule.line,
                  fmt::format("\"{}\" is no value for {}", cell == rule.cells.end() ? "" : cell->second, column));
}

bool IsEmpty(const TableText::Row& rule, const char* column) {
    auto cell = rule.cells.find(column);
    return cell == rule.cells.end() || cell->second.empty();
}

// "2026-05-10". A day of the calendar begins at midnight.
std::string Text(DateTime day) { return day.ToIso().substr(0, std::size("yyyy-MM-dd") - 1); }

// The row takes over the rule's file and line, so a later problem with it can point to the rule.
TableText::Row& AddRow(TableText& table, const TableText::Row& rule, int id) {
    return table.rows.emplace_back(TableText::Row{rule.file, rule.line, {{"ID", std::to_string(id)}}});
}

// --- rounds of events

int ThemeOf(const TableText::Row& rule, int round, DateTime start, DateTime end) {
    // Christmas goes before December, and December before the rotation.
    constexpr int December = 12;
    DateTime christmasEve(start.Year(), December, 24);
    // The end is exclusive: a round that ends on the 24th does not have Christmas.
    bool hasChristmas = start <= christmasEve && christmasEve < end;
    if (hasChristmas && !IsEmpty(rule, "Christmas")) return Cell<int>(rule, "Christmas");
    if (start.Month() == December && !IsEmpty(rule, "December")) return Cell<int>(rule, "December");
    std::vector<int> themes;
    for (std::string_view theme : Engine::Split(rule.cells.find("Themes")->second, ',')) {
        if (!Engine::FromText(theme, themes.emplace_back())) throw Problem(rule.file, rule.line, "Themes are numbers");
    }
    // Themes 3,5,8 in round 4, counted from 0, give 4 % 3 = 1 and so theme 5.
    return themes[static_cast<std::size_t>(round) % themes.size()];
}

// Ids say which event and which round, so that a saved round is found again whatever is added.
void AddRounds(const TableText::Row& rule, TableText& table) {
    // The first round of type 3 gets 30001. Up to 9999 rounds stay apart from those of the next
    // type.
    constexpr int IdsPerEvent = 10000;
    int type = static_cast<int>(Cell<Data::Activity::ActivityType>(rule, "Event"));
    int days = Cell<int>(rule, "Days"), every = Cell<int>(rule, "Every");
    auto first = DateTime::Parse(Cell<std::string>(rule, "First"));
    // With a distance of 0 or less, the loop below would not get past the last year.
    if (!first || every <= 0) throw Problem(rule.file, rule.line, "expected a first day, and a number of days above 0");
    // The start decides, so the last round may end in the year after.
    for (int round = 0; first->AddDays(round * every).Year() <= LastYear; ++round) {
        DateTime start = first->AddDays(round * every), end = start.AddDays(days);
        auto& cells = AddRow(table, rule, type * IdsPerEvent + round + 1).cells;
        cells["Type"] = std::to_string(type);
        cells["Round"] = std::to_string(round + 1);
        cells["StartTime"] = Text(start);
        cells["EndTime"] = Text(end);
        // With an end on May 13, IconDays 2 and JoinDays 1, the icon stays until May 15 and the
        // deadline is May 12.
        cells["IconTime"] = Text(end.AddDays(Cell<int>(rule, "IconDays")));
        cells["DeadLine"] = Text(end.AddDays(-Cell<int>(rule, "JoinDays")));
        cells["Theme"] = std::to_string(ThemeOf(rule, round, start, end));
    }
}

// --- days of the year

// The Sunday after the first full moon of spring, as the churches reckon it.
DateTime EasterOf(int year) {
    // For 2026: golden is 12, century 20, skipped 20 - 5 - 6 = 9, and moon (9 + 228 + 15) % 30 =
    // 12, which makes the full moon April 2.
    int golden = year % 19, century = year / 100;
    int skipped = century - century / 4 - (8 * century + 13) / 25;
    int moon = (skipped + 19 * golden + 15) % 30;
    if (moon == 29 || (moon == 28 && golden > 10)) --moon;  // April 19 and 18 are the latest
    DateTime fullMoon = DateTime(year, 3, 21).AddDays(moon);
    // A full moon on a Sunday moves a whole week on. April 2, 2026 is a Thursday, 4, so three days
    // later it is Easter, April 5.
    return fullMoon.AddDays(7 - fullMoon.WeekDay());
}

// "31", or "Thu 4".
DateTime DayOf(const TableText::Row& rule, int year, int month) {
    // The place in this list is the number that WeekDay gives, with Sunday as 0.
    constexpr std::string_view WeekDays[] = {"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};
    std::string text = Cell<std::string>(rule, "Day");
    auto weekDay = std::ranges::find(WeekDays, std::string_view(text).substr(0, 3));
    int number = 0;
    bool isWeekDay = weekDay != std::end(WeekDays);
    if (!Engine::FromText(Engine::Trim(std::string_view(text).substr(isWeekDay ? 3 : 0)), number) || number < 1) {
        throw Problem(rule.file, rule.line, fmt::format("\"{}\" is no day", text));
    }
    if (!isWeekDay) return {year, month, number};
    DateTime first(year, month, 1);
    // Adding 7 keeps the remainder from being negative. "Thu 4" in November 2026: the 1st is a
    // Sunday, so 4 days lead to the 5th, and three more weeks to the 26th.
    int untilWeekDay = (static_cast<int>(weekDay - std::begin(WeekDays)) - first.WeekDay() + 7) % 7;
    return first.AddDays(untilWeekDay + (number - 1) * 7);
}

// Easter needs no month, so it is asked first. A rule without a month gives a day in each of the
// twelve.
std::vector<DateTime> DaysOf(const TableText::Row& rule, int year) {
    if (Cell<std::string>(rule, "Day") == "Easter") return {EasterOf(year)};
    if (!IsEmpty(rule, "Month")) return {DayOf(rule, year, Cell<int>(rule, "Month"))};
    std::vector<DateTime> days;
    for (int month = 1; month <= 12; ++month) days.push_back(DayOf(rule, year, month));
    return days;
}

void AddOffers(const TableText::Row& rule, TableText& table) {
    for (int year = FirstYear; year <= LastYear; ++year) {
        for (DateTime day : DaysOf(rule, year)) {
            // Counts on from the rows already in the table, so several rules for the same offer do
            // not share ids.
            auto& cells = AddRow(table, rule, static_cast<int>(table.rows.size()) + 1).cells;
            cells["StartTime"] = Text(day.AddDays(-Cell<int>(rule, "Before")));
            // The end is exclusive, hence the added day: After 0 lasts until the midnight that
            // closes the day itself.
            cells["EndTime"] = Text(day.AddDays(Cell<int>(rule, "After") + 1));
        }
    }
}

// Follows every rule of a file, if there is one.
template <class Follow>
void FollowRules(Workshop& workshop, const char* file, Follow follow) {
    // A missing file means no rules and is no problem.
    if (!workshop.Has(file)) return;
    try {
        for (const TableText::Row& rule : TableText::Read(file, workshop.Read(file)).rows) follow(rule);
    } catch (const std::exception& problem) {
        workshop.Report(problem);
    }
}

}  // namespace

void AddCalendar(Workshop& workshop, Tables& tables) {
    FollowRules(workshop, "calendar/rounds.txt",
                [&](const TableText::Row& rule) { AddRounds(rule, tables["normalcdactivity"]); });
    FollowRules(workshop, "calendar/offers.txt",
                [&](const TableText::Row& rule) { AddOffers(rule, tables[Cell<std::string>(rule, "Offer")]); });
}

}  // namespace Content

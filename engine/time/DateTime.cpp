/*
 * Stores a local date and time as one count of milliseconds since 1970 and works out year, month,
 * hour and the like from it whenever they are asked for. Only the Unix conversions know the time
 * zone, which they get from the C library. Results of arithmetic pass through FromMs, which holds
 * them at the smallest date. Parse reads what ToIso writes, among other forms.
 */
#include "engine/time/DateTime.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <chrono>
#include <cmath>
#include <ctime>

namespace Engine {
namespace {

using std::chrono::days;
using std::chrono::floor;
using std::chrono::sys_days;
using std::chrono::year_month_day;
using TimeMs = std::chrono::sys_time<std::chrono::milliseconds>;

TimeMs PointOf(std::int64_t ms) { return TimeMs(std::chrono::milliseconds(ms)); }
year_month_day DayOf(std::int64_t ms) { return floor<days>(PointOf(ms)); }

// Rounding down keeps this from 0 to below a full day before 1970 too: -1 lies on 1969-12-31 and
// gives 86399999.
std::int64_t MsOfDay(std::int64_t ms) { return (PointOf(ms) - floor<days>(PointOf(ms))).count(); }

struct Scanner {
    std::string_view rest;

    bool Take(std::string_view text) {
        if (!rest.starts_with(text)) return false;
        rest.remove_prefix(text.size());
        return true;
    }
    bool Number(int& value, std::size_t least, std::size_t most) {
        // Counts the whole run of digits, so a longer number is refused and not cut: "20261226" is
        // no year of four digits. On failure nothing is taken.
        std::size_t digits = std::min(rest.find_first_not_of("0123456789"), rest.size());
        if (digits < least || digits > most) return false;
        std::from_chars(rest.data(), rest.data() + digits, value);
        rest.remove_prefix(digits);
        return true;
    }
    bool Thousandths(int& value) {
        std::string digits(rest.substr(0, std::min(rest.find_first_not_of("0123456789"), rest.size())));
        if (digits.empty()) return false;
        rest.remove_prefix(digits.size());
        // The digits are a fraction, so they are filled up from the right: "5" means 500, and of
        // "1234567" only 123 counts.
        digits.resize(3, '0');
        std::from_chars(digits.data(), digits.data() + 3, value);
        return true;
    }
};

}  // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, int ms) {
    year_month_day date{std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
                        std::chrono::day(static_cast<unsigned>(day))};
    // Month and day must name a real date; Parse checks that before it comes here.
    ms_ = sys_days(date).time_since_epoch().count() * MsPerDay + ((hour * 60LL + minute) * 60 + second) * MsPerSecond + ms;
}

DateTime DateTime::FromMs(std::int64_t msSince1970) {
    DateTime made;
    // A new DateTime holds the smallest date, so anything earlier ends there.
    made.ms_ = std::max(msSince1970, made.ms_);
    return made;
}

DateTime DateTime::FromUnixSeconds(std::int64_t seconds) { return FromUnixMs(seconds * MsPerSecond); }

DateTime DateTime::FromUnixMs(std::int64_t ms) {
    std::time_t seconds = floor<std::chrono::seconds>(std::chrono::milliseconds(ms)).count();
    std::tm local{};
    if (!localtime_r(&seconds, &local)) return FromMs(ms);
    // The offset is the one in force at that moment, summer time included. If the library can't
    // tell, the time stays as it is in UTC.
    return FromMs(ms + local.tm_gmtoff * MsPerSecond);
}

std::int64_t DateTime::UnixSeconds() const {
    std::tm local{};
    local.tm_year = Year() - 1900;
    local.tm_mon = Month() - 1;
    local.tm_mday = Day();
    local.tm_hour = Hour();
    local.tm_min = Minute();
    local.tm_sec = Second();
    // A negative value lets mktime find out whether summer time applies on that date.
    local.tm_isdst = -1;
    return std::mktime(&local);
}

std::int64_t DateTime::UnixMs() const { return UnixSeconds() * MsPerSecond + Millisecond(); }

int DateTime::Year() const { return static_cast<int>(DayOf(ms_).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(DayOf(ms_).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(DayOf(ms_).day())); }
int DateTime::Hour() const { return static_cast<int>(MsOfDay(ms_) / (60 * 60 * MsPerSecond)); }
// 08:05:07 is 29107000 ms into the day: 485 whole minutes, and 485 % 60 = 5.
int DateTime::Minute() const { return static_cast<int>(MsOfDay(ms_) / (60 * MsPerSecond) % 60); }
int DateTime::Second() const { return static_cast<int>(MsOfDay(ms_) / MsPerSecond % 60); }
int DateTime::Millisecond() const { return static_cast<int>(MsOfDay(ms_) % MsPerSecond); }

int DateTime::WeekDay() const { return static_cast<int>(std::chrono::weekday(floor<days>(PointOf(ms_))).c_encoding()); }

DateTime DateTime::Date() const { return FromMs(ms_ - MsOfDay(ms_)); }

// From a Wednesday, 0 goes back three days and 6 goes forward three. The time of day stays.
DateTime DateTime::ToWeekDay(int weekDay) const { return AddDays(weekDay - WeekDay()); }

// Rounds, because a product just below a whole number would lose a millisecond if it were cut.
DateTime DateTime::AddSeconds(double seconds) const { return AddMs(std::llround(seconds * MsPerSecond)); }

DateTime DateTime::AddMonths(int months) const {
    year_month_day date = DayOf(ms_);
    date += std::chrono::months(months);
    // January 31 and one month would be February 31, which becomes the last day of February. Going
    // back a month then does not return to the 31st.
    if (!date.ok()) date = date.year() / date.month() / std::chrono::last;
    return FromMs(sys_days(date).time_since_epoch().count() * MsPerDay + MsOfDay(ms_));
}

int DateTime::DaysInMonth(int year, int month) {
    auto last = std::chrono::year(year) / month / std::chrono::last;
    return static_cast<int>(static_cast<unsigned>(last.day()));
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0, thousandths = 0;
    Scanner scan{text};
    bool isDay =
        scan.Number(year, 4, 4) && scan.Take("-") && scan.Number(month, 2, 2) && scan.Take("-") && scan.Number(day, 2, 2);
    if (!isDay) {
        // Starts over from the whole text, since the first form may have taken a part of it before
        // it failed.
        scan = {text};
        isDay = scan.Number(month, 1, 2) && scan.Take("/") && scan.Number(day, 1, 2) && scan.Take("/") && scan.Number(year, 4, 4);
    }
    // The month is checked before DaysInMonth is asked about it.
    if (!isDay || year < 1 || month < 1 || month > 12 || day < 1 || day > DaysInMonth(year, month)) return {};

    if (scan.Take(" ") || scan.Take("T")) {
        if (!scan.Number(hour, 1, 2) || !scan.Take(":") || !scan.Number(minute, 2, 2)) return {};
        if (scan.Take(":") && !scan.Number(second, 2, 2)) return {};
        if (scan.Take(".") && !scan.Thousandths(thousandths)) return {};
        bool isMorning = scan.Take(" AM"), isAfternoon = !isMorning && scan.Take(" PM");
        if (isMorning || isAfternoon) {
            if (hour < 1 || hour > 12) return {};
            // 12 AM becomes 0, 12 PM stays 12 and 3 PM becomes 15.
            hour = hour % 12 + (isAfternoon ? 12 : 0);
        }
    }
    // Anything left over makes the whole text invalid.
    if (!scan.rest.empty() || hour > 23 || minute > 59 || second > 59) return {};
    return DateTime(year, month, day, hour, minute, second, thousandths);
}

std::string DateTime::ToIso() const {
    std::string text = fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}", Year(), Month(), Day(), Hour(), Minute(), Second());
    if (Millisecond() == 0) return text;
    // At least one digit is not zero here, so the loop stops before the point: 500 gives ".5",
    // which Thousandths reads as 500 again.
    text += fmt::format(".{:03}", Millisecond());
    while (text.back() == '0') text.pop_back();
    return text;
}

std::string DateTime::ToCompact() const { return fmt::format("{:04}{:02}{:02}", Year(), Month(), Day()); }

}  // namespace Engine

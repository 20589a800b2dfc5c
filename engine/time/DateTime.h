#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A date and time of day without a zone, in milliseconds. Arithmetic is plain
// clock difference: a day always has 24 hours.
namespace Engine {

class DateTime {
public:
    static constexpr std::int64_t MsPerSecond = 1000;
    static constexpr std::int64_t MsPerDay = 24LL * 60 * 60 * 1000;

    DateTime() = default;  // 0001-01-01 00:00, the smallest date
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, int ms = 0);
    static DateTime FromMs(std::int64_t msSince1970);
    // Unix time to local time and back, summer time included.
    static DateTime FromUnixSeconds(std::int64_t seconds);
    static DateTime FromUnixMs(std::int64_t ms);
    std::int64_t UnixSeconds() const;
    std::int64_t UnixMs() const;

    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const;
    int Minute() const;
    int Second() const;
    int Millisecond() const;
    int WeekDay() const;  // Sunday 0

    // Whole units since 1970-01-01 on this clock, cut toward zero.
    std::int64_t MsSince1970() const { return ms_; }
    std::int64_t SecondsSince1970() const { return ms_ / MsPerSecond; }
    int DaysSince1970() const { return static_cast<int>(ms_ / MsPerDay); }

    DateTime Date() const;                  // the same day at 00:00
    DateTime ToWeekDay(int weekDay) const;  // inside the week that begins on Sunday
    DateTime AddMs(std::int64_t ms) const { return FromMs(ms_ + ms); }
    DateTime AddSeconds(double seconds) const;
    DateTime AddDays(int days) const { return FromMs(ms_ + days * MsPerDay); }
    DateTime AddMonths(int months) const;
    static int DaysInMonth(int year, int month);

    // "M/d/yyyy" or "yyyy-MM-dd", each with optional "H:mm[:ss]" and AM or PM, and what ToIso writes.
    static std::optional<DateTime> Parse(std::string_view text);
    std::string ToIso() const;      // 2026-12-26T08:05:00, a fraction only when not zero
    std::string ToCompact() const;  // 20261226

    // Seconds from b to a.
    friend double operator-(DateTime a, DateTime b) { return (a.ms_ - b.ms_) / 1000.0; }
    friend auto operator<=>(DateTime, DateTime) = default;

private:
    std::int64_t ms_ = -62135596800000;
};

}  // namespace Engine

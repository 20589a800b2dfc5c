/*
 * Checks dates and the clock of the game. The DateTime tests compare parsed or calculated dates
 * with ISO texts and with dates built from numbers; one of them changes the time zone of the
 * process for a while. The clock test runs frames of one second and compares scaled game time with
 * real time.
 */
#include <gmock/gmock.h>

#include <cstdlib>
#include <ctime>

#include "engine/time/DateTime.h"
#include "tests/engine/EngineTest.h"

using namespace Engine;

namespace {

TEST(DateTime, ReadsWhatItKnowsAndNothingElse) {
    struct Case {
        const char* text;
        const char* iso;  // none: not understood
    };
    // With slashes the month comes first, so 3/7 is March 7, and 12:00:01 AM is just after
    // midnight. Refused are days that do not exist, an hour of 13 with PM, ISO parts of one digit,
    // signs and trailing blanks.
    for (const Case& each :
         {Case{"3/7/2026", "2026-03-07T00:00:00"}, Case{"12/31/2026 9:05", "2026-12-31T09:05:00"},
          Case{"1/2/2026 12:00:01 AM", "2026-01-02T00:00:01"}, Case{"1/2/2026 1:30 PM", "2026-01-02T13:30:00"},
          Case{"2024-02-29 23:59:59", "2024-02-29T23:59:59"}, Case{"2026-12-26T08:05:00.25", "2026-12-26T08:05:00.25"},
          Case{"2023-02-29", nullptr}, Case{"13/1/2026", nullptr}, Case{"1/2/2026 13:00 PM", nullptr}, Case{"2026-1-2", nullptr},
          Case{"1/2/2026 ", nullptr}, Case{"1/2/2026 24:00", nullptr}, Case{"+1/2/2026", nullptr}, Case{"", nullptr},
          Case{"soon", nullptr}}) {
        std::optional<DateTime> read = DateTime::Parse(each.text);
        ASSERT_EQ(read.has_value(), each.iso != nullptr) << each.text;
        if (read) {
            EXPECT_EQ(read->ToIso(), each.iso);
        }
    }
}

TEST(DateTime, CountsDaysWeeksAndMonths) {
    DateTime saturday(2026, 12, 26, 8, 5);
    EXPECT_EQ(saturday.WeekDay(), 6);
    // From Saturday, day 6, back to day 0 is six days: December 20.
    EXPECT_EQ(saturday.ToWeekDay(0).ToCompact(), "20261220");
    EXPECT_EQ(saturday.Date(), DateTime(2026, 12, 26));
    // February has no 31st, so the day is cut to the last one, 29 in a leap year.
    EXPECT_EQ(DateTime(2024, 1, 31).AddMonths(1), DateTime(2024, 2, 29));
    EXPECT_EQ(DateTime(2024, 1, 31).AddMonths(-2), DateTime(2023, 11, 30));
    // 1900 can be divided by 100 but not by 400, so it is no leap year.
    EXPECT_EQ(DateTime::DaysInMonth(1900, 2), 28);
    EXPECT_EQ(DateTime(1969, 12, 31, 12).DaysSince1970(), 0);  // cut toward zero
    EXPECT_EQ(DateTime(1969, 12, 31, 12).Hour(), 12);
    EXPECT_EQ(DateTime().ToIso(), "0001-01-01T00:00:00");
    // Nothing lies before the first day; the result stops there.
    EXPECT_EQ(DateTime().AddDays(-5), DateTime());
    EXPECT_EQ(DateTime(2026, 1, 2) - DateTime(2026, 1, 1, 23, 59, 59, 500), 0.5);
}

TEST(DateTime, TurnsUnixTimeToLocalTimeAndBackWithSummerTime) {
    // Copied into a string, because setenv may invalidate the pointer from getenv.
    std::string before = std::getenv("TZ") ? std::getenv("TZ") : "";
    // One hour ahead of UTC in January and two in July, which gives the expected 01:00 and 02:00.
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    // Makes the C library take up the changed TZ.
    tzset();
    for (auto [seconds, iso] : {std::pair{1767225600LL, "2026-01-01T01:00:00"}, std::pair{1782864000LL, "2026-07-01T02:00:00"}}) {
        DateTime local = DateTime::FromUnixSeconds(seconds);
        EXPECT_EQ(local.ToIso(), iso);
        EXPECT_EQ(local.UnixSeconds(), seconds);
        EXPECT_EQ(local.AddMs(7).UnixMs(), seconds * 1000 + 7);
    }
    before.empty() ? unsetenv("TZ") : setenv("TZ", before.c_str(), 1);
    tzset();
}

class ClockTest : public EngineTest {};

TEST_F(ClockTest, GameTimeScalesAndRestsDuringAPauseWhileTheWallClockGoesOn) {
    Clock::SetNow(DateTime(2026, 12, 26, 23, 59, 50));
    Clock::SetTimeScale(2);
    // Five frames of one second at scale 2 make 10 seconds of game time.
    Frames(5, 1);
    EXPECT_EQ(Clock::Time(), 10);
    EXPECT_EQ(Clock::FrameTime(), 2);
    EXPECT_EQ(Clock::UnscaledFrameTime(), 1);
    Application::Pause();
    Frames(5, 1);
    EXPECT_EQ(Clock::Time(), 10);
    // Real time counts the paused frames too, 5 + 5. From 23:59:50 these 10 seconds lead exactly
    // to midnight, hence the new date.
    EXPECT_NEAR(Clock::RealTime(), 10, 0.0001);
    EXPECT_EQ(Clock::Now().Date(), DateTime(2026, 12, 27));
    // A scale of 0 is refused with one message, and the 2 stays.
    Clock::SetTimeScale(0);
    EXPECT_EQ(Clock::TimeScale(), 2);
    EXPECT_EQ(TakeLines().size(), 1u);
    Clock::Reset();
    // A measured frame of 5 seconds counts as a third of a second at most, so a long stall does
    // not make the game leap.
    Clock::AdvanceMeasured(5);
    EXPECT_FLOAT_EQ(Clock::FrameTime(), 1 / 3.0f);
}

}  // namespace

#include "core/config/DeviceTables.h"
#include "core/store/records/FriendsTreasureData.h"
#include "events/contest/WeeklyRankDataManager.h"
#include "platform/push/Reminders.h"
#include "tests/events/EventTest.h"
#include "tests/events/RunningEvent.h"

using Engine::DateTime;
using namespace Platform::Push;
using testing::ElementsAre;
using testing::IsEmpty;
using enum Data::Activity::ActivityType;

namespace {

// The phone lies in Berlin, where clocks change on the last Sundays of March and October.
class ReminderTest : public EventTest {
protected:
    ReminderTest() { SetZone("CET-1CEST,M3.5.0,M10.5.0/3"); }
    ~ReminderTest() override { before_.empty() ? ResetZone() : SetZone(before_.c_str()); }

    static void SetZone(const char* zone) {
        setenv("TZ", zone, 1);
        tzset();
    }
    static void ResetZone() {
        unsetenv("TZ");
        tzset();
    }
    // "12 2026-05-11T20:00:00": the id, and when it rings on the phone's clock.
    static std::vector<std::string> Plan(Notifications (*make)()) {
        std::vector<std::string> plan;
        for (const NotificationData& one : make()) plan.push_back(one.id + " " + DateTime::FromUnixMs(one.alarmTime).ToIso());
        return plan;
    }

private:
    std::string before_ = std::getenv("TZ") ? std::getenv("TZ") : "";
};

// The player takes part in the contest of the week, against somebody who wins a level every hour from nine o'clock on.
class ContestReminderTest : public ReminderTest {
protected:
    ContestReminderTest() {
        using Config::ConfAIType, Config::ConfNewAIInfo, Config::ConfRankEnd, Config::ConfRankNormal;
        auto& kind = Add<ConfAIType>(1);
        kind.StartValue = kind.EndValue = 60;
        kind.DayMin = kind.DayMax = 2;
        Add<ConfNewAIInfo>(1).LoginTime = 9;
        for (int id = 0; id <= 2; ++id) {
            Add<ConfRankNormal>(id).RankText = 100 + id;
            Add<ConfRankNormal>(id).WeekText = {1, 2, 3, 4, 5, 6, 7};
        }
        for (int id : {1, 2, 4}) Add<ConfRankEnd>(id).Title = id;
        Data::Activity::ActivityDataManager::Instance()->SetActivityUnlock(WeeklyRank, Data::Unlock::UnlockState::Unlock);
    }

    // On a Wednesday the other one has two wins less than the player, or as many as `lead` says.
    static void TakePart(DateTime now, int lead) {
        SetTime(now);
        event_ = &RunEvent(WeeklyRank);
        Contest().ResetOnStart(now.Date().ToWeekDay(0).SecondsSince1970());
        Contest().OpenActivity();
        auto other = Pool::Make<Data::WeeklyRank::WeeklyRankAi>();
        other->TypeID = other->Index = 1;
        other->LastAddTime = now.SecondsSince1970();
        Saved().WeeklyRank.AiList->push_back(other);
        Contest().AddProcess(lead);
    }
    static Data::WeeklyRank::WeeklyRankDataManager& Contest() { return *Data::WeeklyRank::WeeklyRankDataManager::Instance(); }
    static inline OneActivityData* event_ = nullptr;
};

}  // namespace

TEST_F(ReminderTest, OneThatComesOnceCoversSixDaysAndOneThatRepeatsTheTimeAfterThem) {
    enum Type { Once, Weekly };
    struct Case {
        Type type;
        int day;
        DateTime now;
        const char* rings;  // none: not at all
    };
    const DateTime Monday(2026, 6, 29, 19);  // the month ends on Tuesday
    const Case cases[] = {
        {Once, 1, Monday, "1 2026-06-29T20:00:00"},
        {Once, 1, Monday.AddSeconds(2 * 60 * 60), nullptr},
        {Once, 4, Monday, "1 2026-07-02T20:00:00"},
        {Once, 0, Monday, nullptr},  // this week's Sunday was yesterday, the next is too far
        {Weekly, 4, Monday, "1 2026-07-09T20:00:00"},
        {Weekly, 1, Monday, "1 2026-07-06T20:00:00"},
        {Weekly, 1, Monday.AddSeconds(2 * 60 * 60), "1 2026-07-06T20:00:00"},
        {Once, 5, DateTime(2026, 12, 30, 12), "1 2027-01-01T20:00:00"},
        {Weekly, 0, DateTime(2026, 3, 23, 12), "1 2026-03-29T20:00:00"},  // behind the change to summer time
        {Once, 0, DateTime(2026, 10, 25, 1), "1 2026-10-25T20:00:00"},    // on the day that has 25 hours
    };
    auto& rule = Add<Config::ConfPushRules>(1);
    rule.Time = 20;
    rule.TextKey = {77};
    for (const Case& each : cases) {
        rule.Type = each.type;
        rule.Day = each.day;
        SetTime(each.now);
        EXPECT_EQ(Plan(WeeklyReminders), each.rings ? std::vector<std::string>{each.rings} : std::vector<std::string>{})
            << each.now.ToIso() << " type " << each.type << " day " << each.day;
    }
}

TEST_F(ContestReminderTest, EachNoonTellsThePlaceThatWillBeTheOnlyTrueOne) {
    TakePart({2026, 9, 30, 13}, 5);  // a Wednesday; the other one wins two levels a day from now on
    EXPECT_THAT(Plan(ContestReminders),
                ElementsAre("1040100 2026-10-01T12:00:00", "1050100 2026-10-02T12:00:00", "1060201 2026-10-03T12:00:00",
                            "1080201 2026-10-03T17:00:00", "1090201 2026-10-04T10:00:00"));
    SetTime({2026, 10, 3, 17});
    EXPECT_THAT(Plan(ContestReminders), ElementsAre("1090201 2026-10-04T10:00:00"));
}

TEST_F(ContestReminderTest, OnSundayMorningTheResultIsAnnouncedOnlyWhenItIsFresh) {
    struct Case {
        DateTime now;
        std::size_t count;
    };
    TakePart({2026, 9, 30, 13}, 0);  // its week began on the 27th
    event_->State = WaitGuideEnd;
    for (auto [now, count] :
         {Case{{2026, 10, 4, 9, 59}, 1}, {{2026, 10, 4, 10}, 0}, {{2026, 10, 5, 9}, 0}, {{2026, 10, 11, 9}, 0}}) {
        SetTime(now);
        EXPECT_EQ(ContestReminders().size(), count) << now.ToIso();
    }
    // A new week in which the player has not looked yet: nobody tells him that he has won.
    SetTime({2026, 10, 4, 8});
    Contest().ResetOnStart(DateTime(2026, 10, 4).SecondsSince1970());
    event_->State = WaitGuideStart;
    EXPECT_THAT(Plan(ContestReminders), ElementsAre("1090400 2026-10-04T10:00:00"));
}

TEST_F(ReminderTest, TheTreasureKeepsItsDaysOverTheEndOfAMonth) {
    for (int day : {1, 3, 6}) Add<Config::ConfFriendsTreasurePush>(day).Day = day;
    Saved().FriendsTreasure.Round = 1;
    SetTime({2026, 1, 30, 12});
    RunEvent(FriendsTreasure);
    EXPECT_THAT(Plan(TreasureReminders),
                ElementsAre("200101 2026-01-31T07:00:00", "200103 2026-02-02T07:00:00", "200106 2026-02-05T07:00:00"));
    SetTime({2026, 2, 1, 12});
    EXPECT_THAT(Plan(TreasureReminders), ElementsAre("200103 2026-02-02T07:00:00", "200106 2026-02-05T07:00:00"));
    SetTime({2026, 2, 1, 20});
    EXPECT_THAT(Plan(TreasureReminders), ElementsAre("200106 2026-02-05T07:00:00"));
    SetTime({2026, 2, 5, 12});
    EXPECT_THAT(Plan(TreasureReminders), IsEmpty());
}
